/*
 * Looks at the racer's speed, ground contact and position at most once every 0.2 seconds, and
 * reports through handleGroundCollisionStateChange().
 */
#include "dreskel/model/players/GroundCollisionMonitor.h"

#include "dreskel/model/players/Player.h"
#include "muvex/utils/TimerUtils.h"

namespace dreskel {

GroundCollisionMonitor::GroundCollisionMonitor(Player* player) : player_(player), groundRay_(player, 0) {
    groundRay_.setRay({0, -40});
}

void GroundCollisionMonitor::monitor() { monitor(muvex::TimerUtils::getTotalGameplayRuntime()); }

void GroundCollisionMonitor::monitor(float runtime) {
    if (runtime <= nextCheck_) return;
    nextCheck_ = runtime + 0.2f;

    // A fall is reported from the second suspect look in a row; a single one passes.
    const bool wasSuspect = std::exchange(fallingSuspect_, isFalling());
    if (wasSuspect && fallingSuspect_) return player_->handleGroundCollisionStateChange(State::Falling);

    // Distance counts from the last stored position: creeping one unit a look reaches 3 at the
    // third look, before the count gets to four.
    if (player_->getPosition().distance(lastPosition_) >= 3) {
        stillChecks_ = 0;
        lastPosition_ = player_->getPosition();
    } else if (++stillChecks_ == 4) {
        stillChecks_ = 0;
        player_->handleGroundCollisionStateChange(State::Stuck);
    }
}

bool GroundCollisionMonitor::isFalling() {
    return player_->getBody()->GetLinearVelocity().y < -16 && player_->isOffTheGround() && !groundRay_.rayCast();
}

}  // namespace dreskel
