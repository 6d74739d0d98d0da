#pragma once

#include "engine/math/Vec2.h"

#include <box2d/b2_math.h>

class b2Body;

namespace engine {
class Node;
}

namespace common {

// How many units of the screen make a metre of a physics world. A game with one scale keeps it as a constant:
//
//     inline constexpr common::Scale SCALE{32};
class Scale {
public:
    constexpr explicit Scale(float unitsPerMeter = 32) : ratio_(unitsPerMeter) {}
    constexpr float getPointsToMetersRatio() const { return ratio_; }

    constexpr float toMeters(float units) const { return units / ratio_; }
    b2Vec2 toMeters(const engine::Vec2& units) const { return {units.x / ratio_, units.y / ratio_}; }
    constexpr engine::Size toMeters(const engine::Size& units) const { return units / ratio_; }

    constexpr float fromMeters(float meters) const { return meters * ratio_; }
    engine::Vec2 fromMeters(const b2Vec2& meters) const { return point(meters) * ratio_; }
    constexpr engine::Size fromMeters(const engine::Size& meters) const { return meters * ratio_; }

    static engine::Vec2 point(const b2Vec2& vector) { return {vector.x, vector.y}; }  // the same two numbers

    // Place and turn go from the first to the second. A body can't be moved during a step.
    void sync(const b2Body* body, engine::Node* node) const;
    void sync(const engine::Node* node, b2Body* body) const;

private:
    float ratio_;
};

}  // namespace common
