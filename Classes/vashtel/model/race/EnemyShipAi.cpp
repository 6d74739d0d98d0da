/*
 * Lets a rival's propeller advance or hold it back each frame and raises its speed limit by
 * sequence.
 */
#include "vashtel/model/race/EnemyShipAi.h"

#include "vashtel/model/Display.h"
#include "vashtel/model/race/EnemyShip.h"

#include <algorithm>

namespace vashtel {

void EnemyShipAi::update(float) {
    const int sequence = ship_->getSequence();
    ship_->getPropeller()->getContext().forceAdvance =
        sequence <= display().currentSequence() && sequence != display().maxSequence();
}

void EnemyShipAi::onSequenceChanged(int sequence) {
    // Sequence 20 gives 20 + 0.15 * 20 = 23; from 54 on the cap of 28 holds.
    ship_->setMaxSpeed(std::min(baseSpeed + speedPerSequence * static_cast<float>(sequence), maxSpeedCap));
}

}  // namespace vashtel
