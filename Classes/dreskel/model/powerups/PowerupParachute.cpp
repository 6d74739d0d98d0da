/*
 * Floats a balloon whose body carries the crate's on two joints, while two rope pictures are
 * turned and stretched in each update to match. drop() leads through init() to hangCrate(), which
 * needs the balloon's body. The joints hold the crate; the pictures only show it.
 */
#include "dreskel/model/powerups/PowerupParachute.h"

#include "dreskel/model/powerups/PowerupCrate.h"
#include "engine/physics/Physics.h"
#include "muvex/model/collision/CollisionWorld.h"
#include "muvex/model/collision/PhysicsUnits.h"
#include "muvex/model/state/GameplaySession.h"
#include "muvex/utils/ContentLoader.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/render/spritehelper.h"

namespace dreskel {

using namespace muvex;
using engine::Vec2;

PowerupParachute* PowerupParachute::drop(const Vec2& position) {
    auto* balloon = autoreleased(new PowerupParachute);
    // Before init(), which hangs the crate by the balloon's position.
    balloon->setPosition(position);
    balloon->init();
    balloon->hook().view().updatable();
    return balloon;
}

bool PowerupParachute::init() {
    ContentLoader::init(this, "Gameplay/balloon.png");
    GameplaySession::getInstance()->getCollisionWorld()->createRoundBody(this, 0);
    setLocalZOrder(100);
    attached_ = true;
    hangCrate();

    const auto addRope = [this](float offset) {
        // Anchored at its left end, a rope turns and stretches about the point where it meets the
        // balloon.
        auto* rope = spritehelper::newsprite("Gameplay/balloonrope.png")->anchor({0, 0.5f})->add(this)->zorder(120);
        return rope->pos({getContentSize().width / 2 + offset, 0})->getsprite();
    };
    leftRope_ = addRope(-10);
    rightRope_ = addRope(10);
    return true;
}

void PowerupParachute::hangCrate() {
    // A balloon at height 500 that is 100 tall has its neck at 450 and its crate at 390.
    const Vec2 neck = getPosition() - Vec2(0, getContentSize().height / 2);
    crate_ = PowerupCrate::create(this, neck - Vec2(0, 60));

    for (float side : {-0.5f, 0.5f}) {
        const Vec2 corner = crate_->getPosition() + Vec2(crate_->getContentSize()) * Vec2(side, 0.5f);
        b2DistanceJointDef rope;
        // Initialize() takes the present distance between the two points as the joint's length, so
        // the crate must already hang in place.
        rope.Initialize(getBody(), crate_->getBody(), toPhysics(neck), toPhysics(corner));
        engine::physics::setSpring(engine::physics::createJoint(getBody()->GetWorld(), rope), 100, 0.5f);
    }
}

void PowerupParachute::update(float dt) {
    CollisionEntity::update(dt);
    tieRope(leftRope_, 0.1f);
    tieRope(rightRope_, 0.9f);
}

// To the point at that share of the crate's top edge.
void PowerupParachute::tieRope(engine::Sprite* rope, float along) const {
    // Through world space into the balloon's own, where the ropes are placed as its children.
    const Vec2 knot = convertToNodeSpace(crate_->convertToWorldSpace(Vec2(crate_->getContentSize()) * Vec2(along, 1)));
    const Vec2 way = knot - rope->getPosition();
    rope->setRotation(-MathUtils::fromRad(way.angle()));
    // A picture 20 wide is scaled by 3 to bridge 60.
    rope->setScaleX(way.length() / rope->getContentSize().width);
}

void PowerupParachute::removeParachute() {
    if (std::exchange(attached_, false)) removeAfterStep(this);
}

}  // namespace dreskel
