/*
 * Ties a sprite to one body of the wire's chain and parts the wire there when it is told to. A hit
 * only starts a countdown and tells the wire; update later breaks the joint and hands over to
 * Wire::tearAt. The wire hears of this only while the link is attached, and a detached link takes
 * itself off the path.
 */
#include "wires/model/wire/WireLink.h"

#include "engine/physics/Physics.h"
#include "muvex/model/collision/CollisionEntityHolder.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/ContentLoader.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/spritehelper.h"
#include "wires/model/Bodies.h"
#include "wires/model/path/Egg.h"
#include "wires/model/player/PlayerBird.h"
#include "wires/model/wire/Wire.h"

#include <box2d/box2d.h>

namespace wires {

namespace {

// The child of this name is the whole record of being electrified; no flag has to be kept in step
// with it.
constexpr const char* GLOW_NAME = "electricityGlow";

}  // namespace

WireLink* WireLink::create() {
    auto* link = engine::autoreleased(new WireLink);
    muvex::ContentLoader::init(link, "wireLink.png");
    return link;
}

void WireLink::attachTo(Wire* wire, b2Body* body) {
    // A link can be used again, but only after removeFromPath has freed its former body.
    muvex::Assertion::make(getBody() == nullptr);
    wire_ = wire;
    attached_ = true;
    setOpacity(255);
    setVisible(true);
    hook().view().updatableAgain();
    setBody(body);
    muvex::CollisionEntityHolder::attach(body, this, Wire::CollisionType);
    classifyBody(body, Wire::CollisionType, CollisionFilter, PlayerBird::CollisionFilter | Egg::CollisionFilter);
    syncPhysicsWithView();
}

bool WireLink::hasJoint() { return getBody() && getBody()->GetJointList(); }

void WireLink::setToDestroy(float delay) {
    destroyDelay_ = delay;
    if (attached_) wire_->onHit();
}

void WireLink::setElectrified(bool on) {
    if (on == isElectrified()) return;
    if (!on) return removeChildByName(GLOW_NAME);
    engine::Node* glow = muvex::spritehelper::newsprite("electrifiedWireLink.png")->name(GLOW_NAME)->get();
    muvex::nodehelper::set(glow)->add(this)->center(this);
    muvex::actionhelper::newaction()->sequence()->blink(1, 50)->delay(3)->blink(0.2f, 10)->removeself()->end()->run(
        glow);
}

bool WireLink::isElectrified() const { return getChildByName(GLOW_NAME) != nullptr; }

// A glow that is already there is returned as it is, and its time doesn't start anew.
engine::Node* WireLink::createElectricityGlow() {
    setElectrified(true);
    return getChildByName(GLOW_NAME);
}

void WireLink::update(float dt) {
    CollisionEntity::update(dt);
    if (!attached_ && getParent() && !wasOnScreen()) removeFromPath();
    // A delay of 0 is still a set value: the next update takes dt from it, finds it not above 0
    // and goes on.
    if (!destroyDelay_ || (*destroyDelay_ -= dt) > 0) return;
    // Cleared before the wire is called, so one hit parts it once and a callback may set a new
    // delay.
    destroyDelay_.reset();
    if (!hasJoint()) {
        if (attached_) wire_->onFruitlessTear();
        return;
    }

    // The latest joint comes first: the seat of whoever rides here, or else the joint to the next link.
    engine::physics::destroyJoint(getBody()->GetJointList()->joint);
    if (attached_) wire_->tearAt(this);
}

void WireLink::removeFromPath() {
    setElectrified(false);
    freeBody();
    removeFromView();
    destroyDelay_.reset();
}

}  // namespace wires
