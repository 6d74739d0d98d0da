/*
 * Turns what happens to the player's body into shapes of the aviator and effects around it. A
 * touched sleeper is only remembered at first; the model calls crash when the run ends, which
 * freezes the scene and then lets tumble play. comeRound undoes all this for the next run.
 */
#include "kavotrine/model/birds/PlayerBird.h"

#include "kavotrine/model/Wire.h"
#include "muvex/model/collision/CollisionEntityHolder.h"
#include "muvex/utils/render/ActionUtils.h"
#include "wires/model/GameplayModel.h"
#include "wires/model/Running.h"
#include "wires/model/player/BirdSkeleton.h"
#include "wires/model/wire/WireBird.h"
#include "wires/model/wire/WireLink.h"

#include <box2d/box2d.h>

#include <numbers>

namespace kavotrine {

using engine::Vec2;
using muvex::actionhelper;

namespace {

// The hole that the bird makes: the link and its neighbours.
void hideAround(wires::WireLink* link) {
    // Neighbours are found through the joints, so this has to run before the wire is broken. Other
    // bodies jointed to the link stay visible.
    link->setOpacity(0);
    for (const b2JointEdge* edge = link->getBody()->GetJointList(); edge; edge = edge->next) {
        const auto* holder = muvex::CollisionEntityHolder::of(edge->other);
        if (holder && dynamic_cast<wires::WireLink*>(holder->entity)) holder->entity->setOpacity(0);
    }
}

}  // namespace

PlayerBird* PlayerBird::create() {
    auto* bird = engine::autoreleased(new PlayerBird);
    bird->init();
    return bird;
}

bool PlayerBird::init() {
    wires::PlayerBird::init();
    setName("player");
    // Collisions must not turn the body, because the aviator does its own tilting.
    getBody()->SetFixedRotation(true);
    aviator_ = display().createAviator();
    wear(aviator_);
    return true;
}

void PlayerBird::reset() {
    wires::PlayerBird::reset();
    comeRound();
    figure()->makeNormal();
}

void PlayerBird::update(float dt) {
    // While the node is not synchronised with the body, a speed of 0 gives the level shape.
    wires::PlayerBird::update(dt);
    aviator_->follow(isSyncNodeWithPhysics() ? getSpeedAlong(wires::running::model().getCurrentNormal()) : 0,
                     getHorizontalDirection(), dt);
}

void PlayerBird::cheer(float delay) {
    // Runs on the aviator, so comeRound cancels a cheer that is still waiting.
    actionhelper::newaction()->sequence()->delay(delay)->func([this] { aviator_->cheer(); })->end()->run(aviator_);
}

void PlayerBird::onHop() {
    // The body may go on hopping after a crash, but a flap would replace the dizzy shape.
    if (aviator_->isDizzy()) return;
    figure()->flap();
    aviator_->flap();
    const Vec2 down = wires::running::model().getCurrentNormal();
    for (const float side : {-1.0f, 1.0f}) {
        display().puff(getParent(), getPosition() + down * 20 + down.perpendicular() * (9 * side), side < 0 ? 11 : 8);
    }
}

void PlayerBird::onElectrocute() {
    actionhelper::newaction()->fadeout(0.5f)->run(aviator_);
    figure()->electrocute();
    aviator_->shock();
}

void PlayerBird::onTurnAtWall() {
    aviator_->bounce();
    const float back = static_cast<float>(getHorizontalDirection());
    // The trunk lies on the side away from the current direction, and the leaf is pushed off it
    // the way the bird is heading.
    const Vec2 trunk = getPosition() - Vec2(back * RADIUS, 0);
    display().flash(getParent(), trunk, 16);
    if (wires::running::model().getLevelSession()->getLevelType() == wires::LevelType::RainyCity) return;  // of brick
    display().leaf(getParent(), trunk, Vec2(back * 14, 5));
}

void PlayerBird::onTouchWire(wires::WireLink* link) {
    // For a link without joints everything below is skipped, the shock included.
    if (!link->hasJoint()) return;
    hideAround(link);
    if (breakWireAt(link) && !figure()->isSad()) figure()->makeHappy();
    if (link->isElectrified()) electrocute();
}

void PlayerBird::onTouchWireBird(wires::WireBird* sleeper) {
    figure()->makeSad(true);
    // Kept for crash, which needs the sleeper's place and wire, until comeRound drops it.
    sleeper_ = sleeper;
}

// --- The crash ---

void PlayerBird::crash() {
    if (!sleeper_) return;
    aviator_->crash();
    display().flash(getParent(), getPosition().midpoint(sleeper_->getPosition()), 60);
    // The neighbours wait out the standstill, so they leap as the tumble begins.
    if (auto* wire = static_cast<Wire*>(sleeper_->getWire())) wire->startleAll(sleeper_, STANDSTILL_SECONDS);
    standStill([this] { tumble(); });
}

void PlayerBird::tumble() {
    // comeRound may have dropped the sleeper during the standstill.
    if (!sleeper_) return;
    if (auto* wire = static_cast<Wire*>(sleeper_->getWire())) wire->dipAt(sleeper_->getPosition());
    for (const Vec2& push : {Vec2(-42, 22), Vec2(46, 10), Vec2(6, 52)}) {
        display().feather(getParent(), getPosition(), push);
    }

    // Only the picture is thrown back. The bird itself goes on falling and hopping.
    const float away = getPositionX() < sleeper_->getPositionX() ? -1 : 1;
    const auto fly = [this, away](float progress) {
        // The sine is 0 at both ends and 1 halfway, so the picture is 24 units aside and 38 up
        // after 0.225 seconds, and back in the middle at 0.45.
        const float height = std::sin(progress * std::numbers::pi_v<float>);
        aviator_->setPosition(Vec2(getContentSize()) / 2 + Vec2(24 * away, 38) * height);
    };
    actionhelper::newaction()->updatefunc(0.45f, fly)->run(aviator_);
}

void PlayerBird::comeRound() {
    sleeper_.reset();
    // Actions stop first, or a running fade or throw would overwrite the opacity and place set
    // next.
    aviator_->stopAllActions();
    aviator_->setOpacity(255);
    aviator_->setPosition(Vec2(getContentSize()) / 2);
    aviator_->comeRound();
}

}  // namespace kavotrine
