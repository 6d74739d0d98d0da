/*
 * Holds a pixel's place, kind and visited mark; every kind but empty counts as dark, even
 * transparent, and a virtual point starts out empty.
 */
#pragma once

#include "engine/base/Ref.h"

namespace muvex::parser {

// One pixel of a drawn level.
struct PixelPoint {
    enum Type { empty = 0, segmentA = 300, opaque = 320, segmentB = 340, transparent = 360 };

    PixelPoint() = default;
    PixelPoint(int x, int y, int type) : x(x), y(y), type(type) {}
    virtual ~PixelPoint() = default;

    void setData(int newX, int newY, int newType) {
        x = newX;
        y = newY;
        type = newType;
    }
    bool isDark() const { return type != empty; }
    // Clears only the mark; place and kind stay as they were set.
    virtual void resetFields() { visited = false; }

    int x = 0;
    int y = 0;
    bool visited = false;
    int type = empty;
};

// A pixel outside every picture.
struct VirtualPixelPoint : engine::Ref, PixelPoint {
    VirtualPixelPoint(int x, int y) : PixelPoint(x, y, empty) {}
};

}  // namespace muvex::parser
