#pragma once

#include <algorithm>

namespace vashtel {

// How a rival flies: faster from planet to planet, and never further than one ahead of the player.
struct EnemyShipAi {
    float baseSpeed = 20;  // metres a second, as are the next two
    float speedPerSequence = 0.15f;
    float maxSpeedCap = 28;

    float speedAt(int sequence) const {
        return std::min(baseSpeed + speedPerSequence * static_cast<float>(sequence), maxSpeedCap);
    }
    static bool mayLeave(int sequence, int playerSequence, int lastSequence) {
        return sequence <= playerSequence && sequence != lastSequence;
    }
};

}  // namespace vashtel
