#pragma once

#include "engine/base/Random.h"

namespace yabbel {

// Boards and targets are drawn from this and nothing else is, so a level that is seeded alike is dealt alike.
struct RandomHelper {
    static inline ::engine::RandomEngine engine;
};

}  // namespace yabbel
