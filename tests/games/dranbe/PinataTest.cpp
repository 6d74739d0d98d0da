/*
 * Drops short-lived sensor bodies on one obstacle and tells by its rotating joint which of the
 * hits count.
 */
#include "SausageGame.h"
#include "dranbe/model/physics/Physics.h"

namespace dranbe {
namespace {

TEST_F(SausageGame, ThePinataFallsOnTheSixthHitThatFindsItsConfettiStillAndTakesMoreAfterwards) {
    begin();
    open("levelPinata");
    model::Obstacle* pinata = level()->levelHelper.getObstacle("pinata");
    const auto hit = [&] {
        // A crumb that counts as a sausage, on the saddle. It pushes nothing.
        b2BodyDef definition;
        definition.type = b2_dynamicBody;
        definition.position = pinata->body->GetWorldPoint({0.2f, 0.15f});
        const RefPtr owner = model::Obstacle::create({});
        owner->body = b2::createBody(definition, owner);
        engine::physics::setSensor(
            engine::physics::addShape(owner->body, engine::physics::circle(0.4f), {.density = 1}), true);
        b2::FILTER.setContactType(owner->body, b2::SAUSAGE);
        // Two frames give the contact time to be noticed before the crumb is destroyed.
        run().frames(2);
        owner->destroy();
    };

    // Rounds 1 to 5 hit twice, and only the first hit may count. If both did, the sixth would come
    // in round 3 and the joint would be missing before hit 4.
    for (int hits = 1; hits <= 6; ++hits) {
        ASSERT_TRUE(model::LevelHelper::getRotatingJoint(pinata)) << "before hit " << hits;
        hit();
        seconds(0.1f);
        if (hits < 6) hit();  // the confetti still flows
        seconds(1.2f);
    }
    EXPECT_FALSE(model::LevelHelper::getRotatingJoint(pinata));
    EXPECT_LT(b2::fromMeters(pinata->body->GetPosition().y), pinata->position.y - 200);

    // The rotating joint is gone by now, so one more hit must leave the number of joints as it is.
    const int joints = b2::world()->getWorld()->GetJointCount();
    hit();
    seconds(0.2f);
    EXPECT_EQ(b2::world()->getWorld()->GetJointCount(), joints);
}

}  // namespace
}  // namespace dranbe
