#pragma once

#include "engine/base/Containers.h"
#include "shapes/model/Points.h"

#include <utility>

namespace shapes::model {

// Blocks that move, split and vanish together.
class Shape : public engine::Ref {
public:
    static Shape* create(Points points = {}) {
        auto* shape = engine::autoreleased(new Shape);
        shape->points = std::move(points);
        return shape;
    }

    Points points;               // in the order in which they joined; empty once the shape has left the board
    const int id = sequences++;  // counts on from level to level

private:
    static inline int sequences = 0;
};

using Shapes = engine::RefVector<Shape>;

}  // namespace shapes::model
