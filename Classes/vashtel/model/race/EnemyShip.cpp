/*
 * Flies a ship without the player: the AI and the propeller steer, while this code handles its
 * tether, its trail and the end of a race. respawn gives it a body, a propeller and power, and
 * update then runs it frame by frame. A change of gravity area goes through power off and on, as
 * the tether is made only at the moment of switching on. Each new planet sequence is compared with
 * the player's, and too great a lead ends the race.
 */
#include "vashtel/model/race/EnemyShip.h"

#include "engine/physics/Physics.h"
#include "engine/scene/MotionStreak.h"
#include "muvex/model/events/Event.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/model/events/EventScheduler.h"
#include "muvex/utils/ContentLoader.h"
#include "muvex/utils/render/ResolutionUtil.h"
#include "vashtel/model/Display.h"
#include "vashtel/model/Running.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/planets/Planet.h"
#include "vashtel/model/planets/PlanetPassage.h"
#include "vashtel/model/ship/GravityShip.h"
#include "vashtel/model/walls/VSHCollisionWorld.h"

namespace vashtel {

using muvex::EventDispatcher;
using muvex::EventScheduler;

int EnemyShip::CollisionType = -1;

EnemyShip* EnemyShip::create() {
    auto* enemy = new EnemyShip;
    return engine::created(enemy, enemy->init());
}

EnemyShip::EnemyShip() = default;

EnemyShip::~EnemyShip() { EventDispatcher::deleteListeners(this); }

bool EnemyShip::init() {
    muvex::ContentLoader::init(this, "playerCircle.png");
    muvex::ResolutionUtil::scaleNodeToWidth(this, 40);
    setColor({255, 84, 61});
    // Takes the ship's colour, so it has to come after setColor.
    streak_ = engine::MotionStreak::create(1, 3, 32, getColor(), "streak.png");

    EventDispatcher::registerListener(Planet::ON_PLANET_REMOVED_FROM_PATH, this, [this](muvex::Event* event) {
        const auto* planet = muvex::senderOf<Planet>(event);
        // Planets behind the ship may go unnoticed: at sequence 4, the removal of planet 3 changes
        // nothing, that of planet 4 moves the ship.
        if (planet && planet->getSequence() >= sequence_) pushToVisiblePlanet();
    });
    EventDispatcher::registerListener(display().levelFullEvent(), this, [](muvex::Event*) {
        // Put off so that the enemies aren't removed while their own listener is running. The
        // function doesn't use this, so it may outlive the ship.
        EventScheduler::scheduleFunction([] { running::model()->removeRaceEnemties(); }, 0);
    });
    return true;
}

// The trail is a sibling just beneath the ship, not a child; update has to move it and setActive
// has to remove it.
void EnemyShip::initMotionStreak() { getParent()->addChild(streak_, getLocalZOrder() - 1); }

void EnemyShip::initCollision() {
    createBody(CollisionType);
    running::physics()->collideOnlyWithShipPlanetAndWallButNotBackWall(getBody());
}

void EnemyShip::setPropeller(EnemyShipPropeller* propeller) {
    propeller->bind(this);
    propeller_ = propeller;
}

EnemyShipPropeller* EnemyShip::setDefaultShipPropeller() {
    if (!propeller_) setPropeller(EnemyShipPropeller::create());
    return propeller_;
}

// The old body is freed before the move, and the new one is made at the new place. Power comes
// last, since attachToPlanet does nothing without a body. The top speed returns to 20, so another
// one must be set afterwards.
void EnemyShip::respawn(Planet* planet) {
    lost_ = false;
    maxSpeed_ = 20;
    setPowerOn(false);
    freeBody();
    setPosition(planet->getPosition() + engine::Vec2(0, planet->getRadius() / 2));
    initCollision();
    setDefaultShipPropeller()->setGravityArea(planet);
    propeller_->setEnabled(true);
    setPowerOn(true);
}

void EnemyShip::update(float dt) {
    if (!getBody() || !running::model()->isRunning()) return;
    ai_.update(dt);
    followBody();
    streak_->setPosition(getPosition());
    if (powerOn_) propeller_->update(dt);
}

// Going inactive drops the listeners for good: only init registers them.
void EnemyShip::setActive(bool active) {
    powerOn_ = active;
    setMoored(active);
    if (active) return;
    EventDispatcher::deleteListeners(this);
    streak_->removeFromParent();
}

// Asking for the present state does nothing, so a new tether needs off and then on. In a passage
// the ship has power but no tether: the area isn't a planet, and attachToPlanet ignores null.
void EnemyShip::setPowerOn(bool on) {
    if (std::exchange(powerOn_, on) == on) return;
    if (attachedPlanet_) attachedPlanet_->setPowerOn(false);
    letGo();
    if (!on) return;
    if (const auto* passage = gravityArea_.as<PlanetPassage>()) passageDirection_ = passage->getDirection();
    attachToPlanet(gravityArea_.as<Planet>());
    if (attachedPlanet_) attachedPlanet_->setPowerOn(true);
}

void EnemyShip::attachToPlanet(Planet* planet) {
    // The tether is as long as the present distance, so the ship circles at the radius where it
    // was caught.
    if (getBody() && planet) tether(planet, distanceTo(planet));
}

void EnemyShip::setActiveGravityArea(GravityArea* area) {
    const bool wasOn = powerOn_;
    setPowerOn(false);
    gravityArea_ = area;
    setPowerOn(wasOn);  // also in a rounded corner, which is in no area: without power it would never look again
}

void EnemyShip::setPlanetSequence(int sequence) {
    sequence_ = sequence;
    ai_.onSequenceChanged(sequence);
    // With the rival at 8, a player on 5 is still in the race and one on 4 has lost. lost_ makes
    // this happen once.
    if (lost_ || running::model()->getCurrentPlanetSequence() >= sequence - 3) return;
    lost_ = true;
    display().showRisingMessage("You lost him :(");
    scheduleEndOfRace();
}

void EnemyShip::scheduleEndOfRace() {
    EventScheduler::scheduleFunction([this] { endRace(); }, 0, this);
}

void EnemyShip::endRace() {
    if (!hasParent()) return;                                        // a new run has begun
    if (!running::model()->isRunning()) return scheduleEndOfRace();  // a pause has, in the same frame
    running::ship()->destroyToPieces(true, nullptr);
    Ship::showGameOverAfter(1.5f, GameOverReason::RaceEnemyLost, nullptr);
    // Comes last, as the ship may not outlive its removal.
    running::model()->removeRaceEnemy(this);
}

// sequence_ is set directly, so neither the AI nor the check for a lost race hears of the jump.
// Power is off during the move, so that the ship isn't held by the old tether.
void EnemyShip::pushToVisiblePlanet() {
    Planet* planet = running::model()->getPlanetBySequence(running::model()->getLowestVisiblePlanetSequence());
    if (lost_ || !planet) return;
    sequence_ = planet->getSequence();
    setPowerOn(false);
    setPosition(planet->getPosition() + engine::Vec2(planet->getCoreRadius(), 0));
    syncViewWithPhysics();
    // Otherwise the trail would stretch from the old place to the new one.
    streak_->reset();
    gravityArea_ = planet;
    propeller_->setCurrentGravityArea(planet);
    setPowerOn(true);
}

}  // namespace vashtel
