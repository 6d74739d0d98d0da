#pragma once

#include "vashtel/model/pickups/Pickup.h"

namespace vashtel {

// A coin.
class Star : public Pickup {
public:
    static int CollisionType;
    static int ON_STAR_PICKEDUP;  // sender: the star

    static Star* create();
    void sparkle();

private:
    Star() : Pickup(CollisionType, 0.0001f) {}
    void onTaken() override;
};

}  // namespace vashtel
