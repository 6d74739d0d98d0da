#pragma once

#include "engine/math/Color.h"

namespace vashtel {

// The four bright colours of the juice meter.
class Candy {
public:
    enum class Color { Green, Blue, Pink, Yellow };

    static Color getRandomColor();
    static engine::ColorRgb getColorRgb(Color color);  // white for any other number
};

}  // namespace vashtel
