/*
 * Moves an egg through its states: away, floating in the sky, falling, broken, and away again. In
 * the sky its body answers to the player; drop gives it one that answers to wire links, and the
 * first jointed link it meets is marked for destruction. Whichever way it ends, reset takes it off
 * its point and out of the view, and tells the listeners.
 */
#include "wires/model/path/Egg.h"

#include "engine/physics/Vectors.h"
#include "muvex/model/collision/CollisionEntityHolder.h"
#include "muvex/model/collision/CollisionWorld.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/ContentLoader.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/nodehelper.h"
#include "wires/model/Bodies.h"
#include "wires/model/GameplayModel.h"
#include "wires/model/Running.h"
#include "wires/model/Settings.h"
#include "wires/model/player/PlayerBird.h"
#include "wires/model/wire/WireLink.h"

#include <box2d/box2d.h>

#include <numbers>

namespace wires {

using muvex::EventDispatcher;

int Egg::EVENT_PICKED_UP = EventDispatcher::registerEventName();
int Egg::EVENT_CREATED = EventDispatcher::registerEventName();
// The egg itself sends the dropped and removed events; the created one comes from
// PathSession::rollEgg, once the egg is in place.
int Egg::EVENT_DROPPED = EventDispatcher::registerEventName();
int Egg::EVENT_REMOVED = EventDispatcher::registerEventName();

Egg* Egg::create() {
    auto* egg = engine::autoreleased(new Egg);
    muvex::ContentLoader::init(egg, "egg.png");
    muvex::nodehelper::set(egg)->stw(25);
    return egg;
}

void Egg::createBody(uint16_t mask) {
    running::physicsWorld().createRoundBody(this, 0);
    classifyBody(getBody(), CollisionType, CollisionFilter, mask);
}

void Egg::placeInSky(muvex::PathPoint* point) {
    // Only an egg that is away may be placed, so one in use has to go through reset first.
    muvex::Assertion::make(state_ == State::Away);
    state_ = State::InTheSky;
    point_ = point;
    if (point) point->addObject(this);
    // The fade after a hit leaves the egg clear, so a second use must make it visible again.
    setOpacity(255);
    hook().view().updatableAgain();
    createBody(PlayerBird::CollisionFilter);
    setBodyRotation(running::model().getCurrentNormal().angle() + std::numbers::pi_v<float> / 2);
    // Without gravity it floats where it was put.
    getBody()->SetGravityScale(0);
}

void Egg::pickup() {
    // A second touch is ignored here, whereas drop itself asserts that the egg is in the sky.
    if (state_ == State::InTheSky) drop();
}

void Egg::drop() {
    muvex::Assertion::make(state_ == State::InTheSky && getParent());
    state_ = State::Falling;
    EventDispatcher::dispatchEvent(EVENT_DROPPED, this);
    setPosition(running::model().getPlayer()->getPosition());
    createBody(WireLink::CollisionFilter);
    // Box2D then checks the whole path between two steps, so a fast egg does not skip through a
    // thin moving link.
    getBody()->SetBullet(true);
    const b2Vec2 push = engine::physics::toB2(running::model().getCurrentNormal() * 200);
    // As a velocity the push works at once whatever the egg weighs; as a force it acts over the
    // next step only and is divided by the mass.
    if (running::settings().path.eggIsShot) {
        getBody()->SetLinearVelocity(push);
    } else {
        getBody()->ApplyForceToCenter(push, true);
    }
}

void Egg::handleCollision(muvex::CollisionEntityHolder* other, b2Body*) {
    auto* link = dynamic_cast<WireLink*>(other->entity);
    if (state_ != State::Falling || !link || !link->hasJoint()) return;
    // Set before anything else, so that a second link touched during the fade is spared.
    state_ = State::Broken;
    muvex::actionhelper::newaction()->sequence()->fadeout(0.5f)->func([this] { reset(); })->end()->run(this);
    link->setToDestroy();
}

void Egg::update(float dt) {
    CollisionEntity::update(dt);
    if (state_ == State::Falling && !wasOnScreen()) reset();
}

void Egg::removeFromPath() {
    // The point is already letting go, so it is forgotten first and reset does not call back into
    // it. A falling or broken egg carries on without it.
    point_ = nullptr;
    if (state_ == State::InTheSky) reset();
}

void Egg::reset() {
    // Its old point must not take it away from its next place.
    if (point_) std::exchange(point_, nullptr)->removeObject(this, false);
    removeFromView();
    freeBody();
    // Listeners of the removal find the egg already away.
    state_ = State::Away;
    EventDispatcher::dispatchEvent(EVENT_REMOVED, this);
}

}  // namespace wires
