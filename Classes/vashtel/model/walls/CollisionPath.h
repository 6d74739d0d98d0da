#pragma once

#include "engine/base/Ref.h"
#include "engine/math/Vec2.h"

class b2Body;

namespace vashtel {

// Which of its ends a passage's line has inside a planet, and so loses.
enum class ConnectionType { EndOnLastCircle, StartOnPreviousCircle };

// A piece of the corridor's outline.
struct CollisionPath : engine::Ref {};

// The rim of a planet's gravity area.
struct CircleCollisionPath : CollisionPath {
    engine::Vec2 centre;
    float radius = 0;
    bool clockwise = false;   // of the passage that arrives here
    bool chainStart = false;  // no passage does
};

// One side of a passage, with the arc that leads up to it.
struct LineCollisionPath : CollisionPath {
    engine::Vec2 start;
    engine::Vec2 end;
    engine::Vec2 lastPoint;  // where the arc ends: before `start` when the corner is rounded
    b2Body* arcBody = nullptr;
    b2Body* lineBody = nullptr;
    ConnectionType connectionType = ConnectionType::EndOnLastCircle;
};

}  // namespace vashtel
