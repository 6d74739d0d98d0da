#pragma once

#include "engine/math/Color.h"
#include "shapes/model/Shape.h"

#include <string>

namespace shapes::view {

// How a block is painted.
struct JoinableColor {
    engine::ColorRgb color;
    std::string image{};  // the suit on it; may be empty
};

// A shape as the player sees it.
class Shape : public engine::Ref {
public:
    static Shape* create(Points points) {
        auto* shape = engine::autoreleased(new Shape);
        shape->points = std::move(points);
        return shape;
    }

    muvex::IntPoint getOrigin() const { return shapes::getOrigin(points); }
    muvex::IntPoint getSize() const { return shapes::getSize(points); }

    Points points;
    JoinableColor color;
    bool movable = true;
    engine::RefPtr<model::Shape> modelShape;  // none for the pattern of a target
};

using Shapes = engine::RefVector<Shape>;

// The cells of all of them, in their order.
inline Points pointsOf(const Shapes& shapes) {
    Points all;
    for (const Shape* shape : shapes) all.insert(all.end(), shape->points.begin(), shape->points.end());
    return all;
}

}  // namespace shapes::view
