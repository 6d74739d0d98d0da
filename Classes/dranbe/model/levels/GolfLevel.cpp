/*
 * Sets up the scene on load: a ball that is free to roll, a hand that holds the stick by a hinge,
 * and a flag on a springy joint. The first sausage drop only adds a rail and a balance joint to
 * the hand, and so builds on the body that was made dynamic at load.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/machinery/Rigs.h"
#include "dranbe/model/physics/Physics.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::model {

// A golfer lines up a putt, and the first sausage spoils his nerve.
class GolfLevel : public Level {
    void handleLevelLoaded() override {
        Obstacle *stick = solid("golfStick"), *hand = solid("golfHand"), *flag = solid("flag"), *ball = solid("ball");
        engine::physics::setType(ball->body, b2_dynamicBody);
        ball->body->SetGravityScale(1);

        meetNothing(hand);
        levelHelper.makeDynamic(hand, 2, 20);
        // Without this the weight of the stick would turn the hand as well.
        hand->body->SetFixedRotation(true);
        hand->body->SetLinearDamping(2);
        hingeInHand(hand, stick, {0.5f, 0.95f}, hand->getSize().height, 1, 0.15f);

        meetOnlySausages(flag);
        levelHelper.makeDynamicBox(flag, b2::toMeters(Vec2(flag->getSize()) * Vec2(0.1f, 0.5f)), 0.025f);
        levelHelper.createBouncyJoint(flag, {0.5f, 0}, 0.1f, 2 * b2_pi);
    }

    void handleFirstSausageDrop() override {
        Obstacle* hand = solid("golfHand");
        // The way is 15% of the screen's width, centred on where the hand is now: a width of 640
        // gives 96, or 48 to each side. The rail takes its limits in screen units, while the
        // balance joint takes metres.
        const float way = 0.15f * muvex::nodehelper::vs.width, x = b2::fromMeters(hand->body->GetPosition().x);
        levelHelper.createHorizontalPrismaticJoint(hand, {x - way / 2, x + way / 2}, 0);
        levelHelper.createBalanceJoint(hand, {b2::toMeters(way), 0}, {200, 0});
    }
};

const LevelEntry<GolfLevel> GOLF("levelGolf");

}  // namespace dranbe::model
