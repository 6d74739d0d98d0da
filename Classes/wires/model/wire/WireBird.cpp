/*
 * Seats a bird on a link with a round body and a joint, shows its state as a picture, and lets it
 * glide to another link or fly off. While followBody_ is set, update brings the sprite and the
 * body together; a glide clears the flag and the landing sets it again. A null wire_ marks a bird
 * that has left, and update then takes it off the path once wasOnScreen() turns false.
 */
#include "wires/model/wire/WireBird.h"

#include "engine/base/Random.h"
#include "engine/physics/Joints.h"
#include "muvex/model/collision/CollisionWorld.h"
#include "muvex/model/collision/PhysicsUnits.h"
#include "muvex/utils/ContentLoader.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/nodehelper.h"
#include "wires/model/Bodies.h"
#include "wires/model/Display.h"
#include "wires/model/Running.h"
#include "wires/model/Settings.h"
#include "wires/model/path/LevelSession.h"
#include "wires/model/path/PathBlock.h"
#include "wires/model/player/PlayerBird.h"
#include "wires/model/wire/Wire.h"
#include "wires/model/wire/WireLink.h"

#include <box2d/box2d.h>

namespace wires {

using engine::Vec2;
using muvex::actionhelper;
using muvex::MathUtils;

WireBird::WireBirdType WireBird::generateType(LevelSession* session, bool big) {
    auto& chance = session->getGenerator()->twister;
    if (session->getLevelType() == LevelType::NightOwls) {
        // The size has no say at night: big and small seats draw from the same four.
        constexpr WireBirdType OWLS[] = {7, 6, 8, 9};
        return engine::pickOne(chance, OWLS);
    }
    // Each sky has three kinds, of which the second is always big.
    const int kind = big ? engine::uniformInt(chance, 0, 2) : 2 * engine::uniformInt(chance, 0, 1);
    // Themes alternate within a kind: kind 2 gives 4 under theme 0 and 5 under theme 1. The theme
    // has to be 0 or 1, or the result would run into the owls at 6.
    return 2 * kind + display().theme();
}

std::string WireBird::getPath(WireBirdType type, WireBirdState state) const {
    if (type < FIRST_OWL) return getDayPath(type, state);
    // Both numbers count from 1, so type 6 sitting is "owl1-1.png" and type 9 angry is
    // "owl4-3.png".
    return "owl" + std::to_string(type - FIRST_OWL + 1) + "-" + std::to_string(static_cast<int>(state) + 1) + ".png";
}

void WireBird::attachTo(LevelSession* session, Wire* wire, b2Body* link, int size) {
    wire_ = wire;
    big_ = size == 4;
    followBody_ = true;
    // The type comes first, since both the picture and the width depend on it.
    type_ = generateType(session, big_);
    setState(WireBirdState::Sitting);
    const float width = getWidth(type_, big_), radius = width * RADIUS_PER_WIDTH;
    muvex::nodehelper::set(this)->stw(width);

    running::physicsWorld().createRoundBody(this, radius);
    b2Body* body = getBody();
    const Vec2 lift = wire->getNormal().perpendicular() * radius * running::settings().sitters.lift;
    engine::physics::setTransform(body, link->GetPosition() + muvex::toPhysics(lift), link->GetAngle());
    setDensity(body, running::settings().sitters.density);
    classifyBody(body, CollisionType, CollisionFilter,
                 Wire::CollisionFilter | PlayerBird::CollisionFilter | PathBlock::CollisionFilter |
                     WireLink::CollisionFilter | CollisionFilter);
    // Box2D puts a new joint at the head of the body's list, so WireLink::update finds this seat
    // before the joints of the chain.
    engine::physics::createSeat(link, body);
    syncPhysicsWithView();
}

void WireBird::setState(WireBirdState state) {
    state_ = state;
    muvex::ContentLoader::reinit(this, getPath(type_, state));
}

void WireBird::animateToCurrentBodyPosition() {
    b2Body* body = getBody();
    if (!body) return;
    // The body is already at the new seat, so it stays disabled until the sprite has caught up.
    body->SetEnabled(false);
    followBody_ = false;
    setState(WireBirdState::Moving);
    const auto land = [this] {
        // The body may have been freed during the half second of the glide.
        if (!getBody()) return;
        followBody_ = true;
        getBody()->SetEnabled(true);
        setState(WireBirdState::Sitting);
    };
    actionhelper* glide = actionhelper::newaction()->sequence()->spawn();
    glide->moveto(0.5f, muvex::toView(body->GetPosition()))->rotateto(0.5f, -MathUtils::fromRad(body->GetAngle()));
    glide->end()->func(land)->end()->run(this);
}

void WireBird::flyAway() {
    wire_ = nullptr;
    freeBody();
    if (!getParent()) return;
    stopAllActions();
    // A level bird leaves at 45 to 135 degrees, upwards; one turned by 30 has its middle course at
    // 60.
    const Vec2 away = Vec2::forAngle(MathUtils::toRad(90 - getRotation() + engine::uniformFloat(-45, 45)));
    actionhelper::newaction()->forever()->moveby(0.5f, away * 100)->end()->run(this);
    setState(WireBirdState::Moving);
}

void WireBird::update(float) {
    if (followBody_) syncPhysicsWithView();
    if (!wire_ && getParent() && !wasOnScreen()) removeFromPath();
}

void WireBird::removeFromPath() {
    wire_ = nullptr;
    freeBody();
    removeFromView();
}

}  // namespace wires
