/*
 * Gives each string a stretched sprite and a body, and passes the ball's touches on to a callback.
 * Filter and callback go together: without a callback, the player's filter is left out of the
 * body's mask.
 */
#include "lumotrine/model/hoop/NetLink.h"

#include "lumotrine/model/hoop/Net.h"
#include "muvex/model/collision/CollisionEntityHolder.h"
#include "muvex/model/collision/CollisionWorld.h"
#include "muvex/model/collision/PhysicsUnits.h"
#include "muvex/utils/render/nodehelper.h"
#include "wires/model/Bodies.h"
#include "wires/model/player/PlayerBird.h"

#include <box2d/box2d.h>

namespace lumotrine {

namespace {

b2Body* createStringBody(const engine::Vec2& start, const engine::Vec2& end) {
    b2BodyDef definition;
    definition.position = muvex::toPhysics(start.midpoint(end));
    definition.angle = (end - start).angle();
    definition.angularDamping = 1;
    // Box2D sweeps a bullet against other moving bodies too, so a fast ball and a string don't
    // skip past each other within one step.
    definition.bullet = true;
    return wires::createStrand(definition, muvex::toPhysics(end - start).Length(), 2, 0);
}

}  // namespace

NetLink* NetLink::create(const engine::Vec2& start, const engine::Vec2& end, std::function<void()> onTouch) {
    auto* link = engine::autoreleased(new NetLink);
    muvex::nodehelper::set(link)->init("wireLink.png")->scaleXToWidth(start.distance(end))->zorder(300);
    link->hook().view().updatable();

    b2Body* body = createStringBody(start, end);
    link->setBody(body);
    muvex::CollisionEntityHolder::attach(body, link, Net::CollisionType);
    wires::classifyBody(body, Net::CollisionType, Net::CollisionFilter,
                        Net::CollisionFilter | (onTouch ? wires::PlayerBird::CollisionFilter : 0));
    // Moved only now, because the mask above still had to ask whether there is a callback.
    link->onTouch_ = std::move(onTouch);
    link->syncPhysicsWithView();
    return link;
}

void NetLink::handleCollision(muvex::CollisionEntityHolder* other, b2Body*) {
    // Calling an empty std::function throws, hence the first test.
    if (onTouch_ && other->type == wires::PlayerBird::CollisionType) onTouch_();
}

void NetLink::removeFromPath() {
    freeBody();
    removeFromView();
}

}  // namespace lumotrine
