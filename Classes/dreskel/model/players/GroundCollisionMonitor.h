#pragma once

#include "dreskel/model/players/CollisionTypeCheckRayCast.h"

namespace dreskel {

class Player;

// Tells a racer when it falls with nothing below it, and when it is stuck.
class GroundCollisionMonitor {
public:
    enum class State { Falling, Stuck };

    explicit GroundCollisionMonitor(Player* player);

    void monitor();               // every frame, by the framework's clock of play
    void monitor(float runtime);  // seconds; it looks five times a second

private:
    bool isFalling();

    Player* player_;  // owns this
    CollisionTypeCheckRayCast groundRay_;
    float nextCheck_ = 0;
    bool fallingSuspect_ = false;
    int stillChecks_ = 0;
    engine::Vec2 lastPosition_;
};

}  // namespace dreskel
