#pragma once

#include "common/app/PendingCalls.h"
#include "common/physics/ContactFilter.h"
#include "common/physics/ContactListener.h"
#include "common/physics/Scale.h"
#include "muvex/model/collision/CollisionWorld.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "sklenta/model/Display.h"
#include "sklenta/model/Tour.h"

namespace sklenta::model {

class LevelSupervisor;

inline constexpr common::Scale SCALE{32};

enum ContactType { WALL, CAR, COLLECTIBLE, ANYTHING_ELSE };
inline constexpr common::ContactFilter CONTACTS({.types = 4,
                                                 .unknownType = ANYTHING_ELSE,
                                                 .onlyWithSetsLastType = true});

// What roads, coins and cars have in common: one flat world without gravity, and one clock.
struct World {
    static constexpr float CELL_SIZE = 64;  // of the grids that wake what is near a car

    engine::RefPtr<muvex::MainGameLoop> loop;
    engine::RefPtr<muvex::CollisionWorld> collisions;
    engine::RefPtr<common::ContactListener> contacts;
    common::PendingCalls calls;
    Display* display = nullptr;
    engine::Size viewSize;
    LevelSupervisor* current = nullptr;  // of the level that the last car is on
    int races = 0;                       // laid out so far
    Tour tour;
};

}  // namespace sklenta::model
