/*
 * Hangs a hoop on a link of a wire, checks in each update whether the ball went through, and takes
 * the hoop down again. attachTo() comes once, after create(), and makes the body that the other
 * steps need. While wire_ is set the ball is watched. detachFromWire() clears it, and the hoop
 * then leaves after its fade, or sooner if it is no longer on the screen.
 */
#include "lumotrine/model/hoop/WireNet.h"

#include "engine/physics/Joints.h"
#include "lumotrine/model/KVTGameplayModel.h"
#include "lumotrine/model/Running.h"
#include "lumotrine/model/Wire.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/nodehelper.h"
#include "wires/model/Bodies.h"
#include "wires/model/Running.h"

#include <box2d/box2d.h>

namespace lumotrine {

using muvex::actionhelper;
using muvex::nodehelper;

WireNet* WireNet::create() {
    auto* hoop = engine::autoreleased(new WireNet);
    nodehelper::set(hoop)->init("netRimFront.png")->name("hoop")->zorder(301)->stw(WIDTH);
    hoop->rimBack_ = muvex::ScreenObject::create();
    nodehelper::set(hoop->rimBack_)->init("netRimBack.png")->zorder(200)->stw(WIDTH);
    return hoop;
}

void WireNet::attachTo(Wire* wire, b2Body* link) {
    muvex::Assertion::make(!getBody());
    wire_ = wire;
    hook().view().updatable();
    rimBack_->hook().view();

    wires::running::physicsWorld().createRoundBody(this, 0.45f * WIDTH);
    b2Body* rim = getBody();
    rim->SetAngularDamping(5);
    // The rim has to be in place before the seat joins it to the link and before the net's strings
    // are placed by its transform.
    engine::physics::setTransform(rim, link->GetPosition(), link->GetAngle());
    wires::setDensity(rim, 0.5f);
    wires::classifyBody(rim, CollisionType, CollisionFilter,
                        wires::PathBlock::CollisionFilter | wires::WireBird::CollisionFilter);
    engine::physics::createSeat(link, rim);
    net_.init(running::model().getNetPattern(), rim, WIDTH);
    syncPhysicsWithView();
    nodehelper::set(rimBack_)->pos(getPosition())->rot(getRotation());
}

void WireNet::update(float dt) {
    CollisionEntity::update(dt);
    nodehelper::set(rimBack_)->pos(getPosition())->rot(getRotation());
    net_.advance(dt);
    if (wire_ && !dunked_) watchTheBall();
    if (!wire_ && !wasOnScreen()) removeFromPath();
}

void WireNet::watchTheBall() {
    PlayerBird* ball = running::model().getPlayer();
    const engine::Vec2 toBall = ball->getPosition() - getPosition();
    // In the sag of the rope a ball can lie lower than the hoop without having gone through it.
    const bool underTheRim = toBall.dot(engine::Vec2::forAngle(getBody()->GetAngle()).perpendicular()) < 0;
    if (underTheRim && toBall.dot(running::model().getCurrentNormal()) > PlayerBird::RADIUS) {
        // Set before the call, so that isDunked() already holds inside onDunk() and no later
        // update reports the dunk again.
        dunked_ = true;
        running::model().onDunk(this);
    } else if (toBall.length() < PULL_RADIUS) {
        // Repeated in each update while the ball is near: an offset of (3, 10) is 10.4 long and
        // pulls, (10, 10) is 14.1 and doesn't.
        ball->drop();
    }
}

void WireNet::burn() {
    if (wire_) wire_->burn();
    net_.burn();
    setColor({50, 50, 50});
    rimBack_->setColor(getColor());
}

void WireNet::detachFromWire() {
    wire_ = nullptr;
    net_.removePlayerCollisionFromWireLinks();
    net_.fadeout();
    actionhelper::newaction()->fadeout(0.5f)->run(rimBack_);
    actionhelper::newaction()->sequence()->fadeout(0.5f)->func([this] { removeFromPath(); })->end()->run(this);
}

void WireNet::removeFromPath() {
    // This can run from the hoop's own update or its own fade action, so the hoop must outlive the
    // lines below.
    engine::keepForFrame(this);
    net_.removeFromPath();
    rimBack_->removeFromView();
    freeBody();
    removeFromView();
}

}  // namespace lumotrine
