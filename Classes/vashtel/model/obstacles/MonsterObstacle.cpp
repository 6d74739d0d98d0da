/*
 * Drives a round body round a planet's core with a motor joint, and locks the ship in with it.
 * When the game reports that this planet's sequence number is reached, the way out turns red and a
 * ring closes round the planet. The ship's touch opens it again: handleCollision() schedules
 * detachFromPlanet(), which takes down the ring, recolours the way out and lets the base remove
 * the body. The streak is a node of its own that update() moves along, and it stays for two
 * seconds after the monster has gone.
 */
#include "vashtel/model/obstacles/MonsterObstacle.h"

#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "engine/scene/MotionStreak.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/model/events/EventScheduler.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/ResolutionUtil.h"
#include "muvex/utils/render/nodehelper.h"
#include "vashtel/model/Basics.h"
#include "vashtel/model/Running.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/planets/Planet.h"
#include "vashtel/model/planets/PlanetPassage.h"
#include "vashtel/model/ship/GravityShip.h"
#include "vashtel/model/themes/themeshelper.h"
#include "vashtel/model/walls/VSHCollisionWorld.h"

namespace vashtel {

int MonsterObstacle::CollisionType = -1;

MonsterObstacle* MonsterObstacle::create() {
    auto* monster = engine::autoreleased(new MonsterObstacle);
    monster->initTinted("entities/player3.png", 10);
    muvex::ResolutionUtil::scaleNodeToWidth(monster, 20);
    return monster;
}

MonsterObstacle::MonsterObstacle() = default;

MonsterObstacle::~MonsterObstacle() { muvex::EventDispatcher::deleteListeners(this); }

void MonsterObstacle::attachToPlanet(Planet* planet) {
    settleOn(planet);
    const float width = muvex::nodehelper::width(this);
    // Half a width is kept clear at both ends: with a width of 20, a core radius of 30 and a rim
    // at 100, the centre starts 40 to 90 from the planet's centre.
    const float distance = engine::uniformFloat(planet->getCoreRadius() + width / 2, planet->getRadius() - width / 2);
    hook().pos(planet->getPosition() + engine::Vec2::forAngle(engine::uniformFloat(0, 2 * PI)) * distance).view();
    streak_ = engine::MotionStreak::create(1, 3, width, getColor(), "streak.png");
    // The streak becomes a sibling, so this has to wait until view() has given the monster a
    // parent.
    getParent()->addChild(streak_, getLocalZOrder() - 1);

    VSHCollisionWorld* physics = running::physics();
    physics->createRoundBody().density(0.5f).setHolder(CollisionType).build(this);
    getBody()->SetGravityScale(0);
    physics->collideOnlyWithShipPlanetAndWall(getBody());
    motor_ = physics->createMotor(getBody(), planet->getPosition(), 0, 10);
    // The planet may have its direction already, and a call that came before the motor existed had
    // no effect.
    setPlanetMovingCW(planet->getMovingCW());

    muvex::EventDispatcher::registerListener(VSHGameplayModel::EVENT_SET_PLANET_SEQUENCE, this,
                                             [this](muvex::Event* event) {
                                                 // The event comes for other planets too. planet_ is
                                                 // set here, because detachFromPlanet() deletes this
                                                 // listener before the base clears it.
                                                 if (numberOf(event) == planet_->getSequence()) closeCage();
                                             });
    scheduleUpdate();
}

void MonsterObstacle::closeCage() {
    if (auto* wayOut = planet_->getForwardPlanetPassage()) wayOut->redrawPassage(engine::ColorRgb::RED);
    running::ship()->moveOffRim(planet_);
    cage_ = planet_->createRing();
}

// It runs against the ship, so that the two meet.
void MonsterObstacle::setPlanetMovingCW(bool clockwise) {
    // Box2D counts in radians per second, so a speed of 2 makes a full turn in about 3.1 seconds.
    if (motor_) motor_->SetMotorSpeed(clockwise ? 2 : -2);
}

void MonsterObstacle::update(float) {
    const b2Vec2& velocity = getBody()->GetLinearVelocity();
    setPosition(muvex::toView(getBody()->GetPosition()));
    // atan2 counts counterclockwise and the node's rotation clockwise, hence the minus: flying
    // straight up gives 90 degrees and a rotation of -90.
    setRotation(-muvex::MathUtils::fromRad(std::atan2(velocity.y, velocity.x)));
    streak_->setPosition(getPosition());
}

void MonsterObstacle::handleCollision(muvex::CollisionEntityHolder* other, b2Body*) {
    if (!isWatchingShip() || !isShip(other)) return;
    // Cleared first, so that another contact before the scheduled call runs doesn't schedule a
    // second one.
    forgetShip();
    // Box2D can't destroy bodies in the middle of a step, and contacts are reported during one.
    muvex::EventScheduler::scheduleFunction([this] { detachFromPlanet(); }, 0, this);
}

void MonsterObstacle::detachFromPlanet() {
    if (!planet_) return;
    VSHCollisionWorld::destroyWall(cage_);
    // Box2D destroys a body's joints with it, so the pointer mustn't outlast the body that the
    // base gives up below.
    motor_ = nullptr;
    if (auto* wayOut = planet_->getForwardPlanetPassage())
        wayOut->redrawPassage(themeshelper::getCurrentPalette()->backgroundColor);
    muvex::actionhelper::newaction()->sequence()->delay(2)->removeself()->end()->run(streak_);
    muvex::EventDispatcher::deleteListeners(this);
    Obstacle::detachFromPlanet();
}

}  // namespace vashtel
