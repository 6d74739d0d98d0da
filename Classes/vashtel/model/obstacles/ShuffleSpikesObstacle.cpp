/*
 * Waits for the ship to enter the planet, then closes the rim with a deadly ring while the
 * propeller and touches are off. update starts this through enableSpike, whose delayed action
 * calls disableSpike to pay points, give control back and detach the obstacle.
 */
#include "vashtel/model/obstacles/ShuffleSpikesObstacle.h"

#include "engine/base/Random.h"
#include "muvex/model/collision/CollisionEntityHolder.h"
#include "muvex/utils/render/ActionUtils.h"
#include "vashtel/model/Display.h"
#include "vashtel/model/Running.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/planets/Planet.h"
#include "vashtel/model/progress/ProgressManager.h"
#include "vashtel/model/ship/GravityShip.h"
#include "vashtel/model/ship/ShipPropeller.h"
#include "vashtel/model/walls/VSHCollisionWorld.h"

namespace vashtel {

int ShuffleSpikesObstacle::CollisionType = -1;

ShuffleSpikesObstacle* ShuffleSpikesObstacle::create() {
    auto* spikes = new ShuffleSpikesObstacle;
    return engine::created(spikes, spikes->init());
}

void ShuffleSpikesObstacle::attachToPlanet(Planet* planet) {
    settleOn(planet);
    countdown_ = PlanetCountDownAttachement::create();
    planet->addPlanetAttachement(countdown_);
    countdown_->addCountDownNode();
    hook().view();
    scheduleUpdate();
}

void ShuffleSpikesObstacle::update(float) {
    // The border doubles as the mark that the trap has sprung, so enableSpike is not started again
    // on the next frame.
    if (!border_ && running::model()->getClosestPlanetToShipWithinRadius() == planet_) enableSpike();
}

void ShuffleSpikesObstacle::enableSpike() {
    border_ = PlanetBorderNodeAttachement::create();
    planet_->addPlanetAttachement(border_);
    border_->addBorder({1, 0, 0, 1}, 2);
    // The ring becomes this obstacle's body, and the holder attached to it brings contacts to
    // handleCollision.
    setBody(planet_->createRing());
    muvex::CollisionEntityHolder::attach(getBody(), this, CollisionType);

    // Planet 0 gives 1 to 2 seconds, planet 10 gives 1.5 to 2.5, and from planet 20 on it stays at
    // 2 to 3.
    const float seconds =
        1 + static_cast<float>(std::min(planet_->getSequence(), 20)) / 20 + engine::uniformFloat(0, 1);
    countdown_->countDown(seconds);
    running::ship()->getPropeller()->setEnabled(false);
    display().setTouchEnabled(false);
    muvex::actionhelper::newaction()->sequence()->delay(seconds)->func([this] { disableSpike(); })->end()->run(this);
}

void ShuffleSpikesObstacle::disableSpike() {
    if (planet_ && isWatchingShip()) {
        const float core = planet_->getCoreRadius(), rim = planet_->getRadius();
        const float distance = std::clamp(running::ship()->getPosition().distance(planet_->getPosition()), core, rim);
        // 40 points at the core, none at the rim. With core 30, rim 100 and distance 65 it is (1 -
        // 35 / 70) * 40 = 20. The clamp keeps the result from leaving that range.
        running::model()->getProgressManager()->addScore(static_cast<int>((1 - (distance - core) / (rim - core)) * 40));
    }
    running::ship()->getPropeller()->setEnabled(running::ship()->isPowerOn());
    display().setTouchEnabled(true);
    detachFromPlanet();
}

void ShuffleSpikesObstacle::handleCollision(muvex::CollisionEntityHolder* other, b2Body*) {
    if (isShip(other)) destroyShip();
}

// The border is still null if the ship never came; removePlanetAttachement passes over what the
// planet does not hold.
void ShuffleSpikesObstacle::detachFromPlanet() {
    if (!planet_) return;
    planet_->removePlanetAttachement(border_);
    planet_->removePlanetAttachement(countdown_);
    Obstacle::detachFromPlanet();
}

}  // namespace vashtel
