/*
 * Moves the crown between rest, riding on a node and tumbling as a physics body. follow attaches
 * it by an action, unfollow swaps that action for a body and a fence, and reset clears both away,
 * which has to happen before the crown is destroyed.
 */
#include "vashtel/model/pickups/Crown.h"

#include "engine/physics/Vectors.h"
#include "muvex/model/actions/NodeActions.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/ContentLoader.h"
#include "muvex/utils/render/ResolutionUtil.h"
#include "vashtel/model/Basics.h"
#include "vashtel/model/Display.h"
#include "vashtel/model/Running.h"
#include "vashtel/model/planets/Planet.h"
#include "vashtel/model/walls/VSHCollisionWorld.h"

namespace vashtel {

int Crown::CollisionType = -1;

Crown* Crown::create() {
    auto* crown = engine::autoreleased(new Crown);
    muvex::ContentLoader::init(crown, "crown.png");
    muvex::ResolutionUtil::scaleNodeToWidth(crown, 40);
    return crown;
}

Crown::~Crown() { muvex::Assertion::make(!cage_ && !getBody(), "the crown is still in the world"); }

void Crown::initCollision() {
    freeBody();
    running::physics()->createRoundBody().friction(0).density(0.01f).setHolder(CollisionType).build(this);
    getBody()->SetGravityScale(0);
    running::physics()->collideOnlyWithShipPlanetWallAndObstacleInvisibleWall(getBody());
}

void Crown::follow(Node* node) {
    following_ = true;
    runAction(muvex::FollowNode::create(node, {}, 1));
    // With this anchor the picture's lower edge lies one picture height above the node's position.
    setAnchorPoint({0.5f, -1});
}

void Crown::unfollow(Planet* planet) {
    following_ = false;
    // The following must end before the body exists, or both would move the crown.
    stopAllActions();
    setAnchorPoint({0.5f, 0.5f});

    initCollision();
    const engine::Vec2 direction{2 * chance() - 1, 2 * chance() - 1};
    // The strength lies between 20 and 52, whatever the length of the random direction.
    const engine::Vec2 force = direction.normalized() * (20 + 32 * chance());
    getBody()->ApplyForceToCenter(engine::physics::toB2(force), true);

    if (!planet) return;
    // An earlier fence goes first, since cage_ can remember only one.
    VSHCollisionWorld::destroyWall(cage_);
    cage_ = planet->createFence();
}

void Crown::update(float dt) {
    if (getBody()) return CollisionEntity::update(dt);
    setRotation(-display().worldRotationDegrees());  // upright on the screen
}

void Crown::reset() {
    VSHCollisionWorld::destroyWall(cage_);
    freeBody();
    removeFromView();
    following_ = false;
    planetSequence_ = -1;
    setAnchorPoint({0.5f, 0.5f});
}

}  // namespace vashtel
