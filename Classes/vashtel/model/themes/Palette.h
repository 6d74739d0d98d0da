#pragma once

#include "engine/base/Ref.h"
#include "engine/math/Color.h"

namespace vashtel {

// The colours of one theme.
class Palette : public engine::Ref {
public:
    // The same in every theme.
    engine::ColorRgb dimColor{242, 115, 113};
    engine::ColorRgb greenColor{122, 159, 53};
    engine::ColorRgb darkGreenColor{86, 119, 20};
    engine::ColorRgb buttonColor{251, 175, 74};
    engine::ColorRgb panelColor{238, 86, 78};

    // Its own first, second, third and fourth colour.
    engine::ColorRgb obstacleColor;
    engine::ColorRgb planetColor;
    engine::ColorRgb backgroundColor;
    engine::ColorRgb highlightColor;

    // Arrows light up white under power; on a white ground that would put them out.
    engine::ColorRgb getArrowColor(bool lit) const {
        if (!lit) return planetColor;
        return obstacleColor == engine::ColorRgb::WHITE ? backgroundColor : engine::ColorRgb::WHITE;
    }

    int index = 0;  // of the theme, 0 to 12
};

}  // namespace vashtel
