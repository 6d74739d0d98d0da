#pragma once

#include "engine/math/Rect.h"

namespace muvex {

// The part of the screen that nothing covers, no notch and no rounded corner, and the places in it.
// It is read once; the window keeps its shape.
class VisibleRect {
public:
    static const engine::Rect& getVisibleRect();

    static engine::Vec2 left();
    static engine::Vec2 right();
    static engine::Vec2 top();
    static engine::Vec2 bottom();
    static engine::Vec2 center();
    static engine::Vec2 leftTop();
    static engine::Vec2 rightTop();
    static engine::Vec2 leftBottom();
    static engine::Vec2 rightBottom();
    static engine::Vec2 percent(float x, float y);  // fractions from 0 to 1

    // Turn hundredths of the screen into units: of its width, or in V of its height.
    // They are 0 until one of the places above has been asked for.
    static void scaleToView(engine::Vec2& point);
    static void scaleToView(float& length);
    static void scaleHToView(float& length);
    static void scaleVToView(float& length);
    static float getViewRatio() { return offsetRatio; }

    static float getNoBorderZoomRatio();  // window pixels for each pixel of a picture

    static void lazyInit();
    static void reset();  // reads the screen anew; for a fresh window

private:
    static engine::Rect s_visibleRect;
    static engine::Vec2 offsetRatioPoint;
    static float offsetRatio;
};

}  // namespace muvex
