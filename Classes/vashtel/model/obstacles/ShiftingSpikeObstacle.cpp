/*
 * Lays a hand from the planet's centre towards the rim and destroys the ship when it touches that
 * line. attachToPlanet sizes the node and starts an endless turning action; update then tests the
 * ship against the node's current rotation, so the deadly line turns with the picture.
 */
#include "vashtel/model/obstacles/ShiftingSpikeObstacle.h"

#include "muvex/utils/MathUtils.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/ResolutionUtil.h"
#include "muvex/utils/render/nodehelper.h"
#include "vashtel/model/Basics.h"
#include "vashtel/model/Running.h"
#include "vashtel/model/planets/Planet.h"
#include "vashtel/model/ship/GravityShip.h"

namespace vashtel {

ShiftingSpikeObstacle* ShiftingSpikeObstacle::create() {
    auto* hand = new ShiftingSpikeObstacle;
    return engine::created(hand, hand->initTinted("obstacles/chocolate_line.png", 10));
}

engine::Action* ShiftingSpikeObstacle::getSpikeAction(bool clockwise) {
    auto* turns = muvex::actionhelper::newaction()->forever()->sequence();
    // The targets are absolute angles, so no error adds up over the laps. A lap takes 4 * (0.5 +
    // 1) = 6 seconds.
    for (const float quarters : {1.f, 2.f, 3.f, 0.f})
        turns->rotateto(0.5f, quarters * (clockwise ? 90 : -90))->easesineout()->delay(1);
    return turns->end()->end()->getaction();
}

void ShiftingSpikeObstacle::attachToPlanet(Planet* planet) {
    settleOn(planet);
    setAnchorPoint({0, 0.5f});
    // The planet's own scale multiplies its child, so it is divided out here.
    muvex::ResolutionUtil::scaleNodeToWidth(this, 0.85f * planet->getRadius() / planet->getFullScale());
    addCentred(planet, this, getLocalZOrder());
    addDimPlanetAttachement();
    runRotationAction();
    scheduleUpdate();
}

void ShiftingSpikeObstacle::runRotationAction() {
    // Without this a change of direction would leave two actions turning the same node.
    stopAllActions();
    if (planet_) runAction(getSpikeAction(planet_->getMovingCW()));
}

void ShiftingSpikeObstacle::update(float) {
    if (!isWatchingShip()) return;
    const engine::Vec2 hand = engine::Vec2::forAngle(-muvex::MathUtils::toRad(getRotation()));
    const engine::Vec2 ship = running::ship()->getPosition() - planet_->getPosition();
    // The hand has length 1, so the cross product is the ship's distance from its line. The line
    // runs both ways; the dot product below keeps only the half in front.
    const bool onItsLine = std::abs(hand.cross(ship)) < muvex::nodehelper::width(running::ship()) / 2;
    if (onItsLine && hand.dot(ship) > 0 && ship.length() < planet_->getRadius()) destroyShip();
}

}  // namespace vashtel
