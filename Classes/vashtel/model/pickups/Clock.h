#pragma once

#include "vashtel/model/pickups/Pickup.h"

namespace vashtel {

// More time, in the timed mode.
class Clock : public Pickup {
public:
    static int CollisionType;
    static int ON_CLOCK_PICKEDUP;  // sender: the clock

    static Clock* create();

private:
    Clock() : Pickup(CollisionType, 0.005f) {}
    void onTaken() override;
};

}  // namespace vashtel
