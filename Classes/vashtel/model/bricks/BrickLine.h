#pragma once

#include "vashtel/model/bricks/Brick.h"

namespace vashtel {

// One row of the brick wall. It has no bricks yet, so it takes no colour and is never done.
class BrickLine : public muvex::ScreenObject {
public:
    static BrickLine* create() {
        auto* line = new BrickLine;
        return engine::created(line, line->init());
    }

    void reset() {}
    void setLineSize(const engine::Size& size) { lineSize_ = size; }
    const engine::Size& getLineSize() const { return lineSize_; }
    void setLevel(int) {}
    void incrementLevel() {}

    bool isLineShreddable() const { return true; }
    float shredColor(PlanetColor, float) { return 0; }  // gives what it took
    bool isDone() const { return false; }

private:
    engine::Size lineSize_;
};

}  // namespace vashtel
