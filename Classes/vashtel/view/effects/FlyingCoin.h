#pragma once

#include "engine/scene/Node.h"

namespace vashtel {

// A coin that is flung off the middle of the screen, lies there, and fades. Times are seconds.
struct FlyingCoin {
    float delay = 0;
    float rest = 0;
    float fade = 0.2f;
    int z = 0;

    void throwOn(engine::Node* screen) const;
};

}  // namespace vashtel
