#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vec2.h"

namespace engine {
class Node;
}

namespace brunquet::view {

// Rays that shoot out from a place, and stars that fly with them. All are gone in a moment.
struct Burst {
    engine::ColorRgb rays;
    float radius = 24;  // units
    float seconds = 0.2f;
    int stars = 0;

    void addTo(engine::Node* board, const engine::Vec2& place) const;
};

}  // namespace brunquet::view
