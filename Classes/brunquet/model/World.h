#pragma once

#include "brunquet/model/Display.h"
#include "common/app/PendingCalls.h"
#include "common/physics/ContactFilter.h"
#include "common/physics/Scale.h"
#include "muvex/model/collision/CollisionWorld.h"

namespace brunquet::model {

using Points = std::vector<engine::Vec2>;

inline constexpr float CELL = 32;  // units; that of the puzzle's blocks
inline constexpr common::Scale SCALE{32};

enum ContactType { SHAPE, WALL, WIRE_LINK, WIRE_OBSTACLE };
inline constexpr common::ContactFilter CONTACTS({.types = 5, .onlyWithSetsLastType = true});

// What cells, shapes and wires have in common.
struct World {
    engine::RefPtr<muvex::CollisionWorld> collisions;
    common::PendingCalls calls;  // also the way out of a physics step
    Display* display = nullptr;
};

}  // namespace brunquet::model
