#pragma once

#include "engine/math/Color.h"
#include "muvex/model/entities/CollisionEntity.h"

namespace vashtel {

// A sweet. The planets' cores and the juice meter take their four bright colours from it.
class Candy : public muvex::CollisionEntity {
public:
    enum class Color { Green, Blue, Pink, Yellow };

    static Color getRandomColor();
    static engine::ColorRgb getColorRgb(Color color);  // white for any other number
};

}  // namespace vashtel
