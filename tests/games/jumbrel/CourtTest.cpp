/*
 * Builds a court from its text files, then checks the drawn nodes, the physics world behind them
 * and the camera. level() and world() reach through the model, so open() has to succeed first. An
 * image can have both a body in the level and a node in the view, and the two are added and
 * removed separately.
 */
#include "engine/physics/Physics.h"
#include "jumbrel/Mvc.h"
#include "tests/Game.h"

#include <gmock/gmock.h>

namespace {

using engine::Vec2;
using jumbrel::Mvc;

constexpr const char* LEVEL = "design/levels/basketball/level.txt";

struct Court : GameTest {
    Court() : GameTest("jumbrel") {}

    bool open() {
        return start() && until([] { return Mvc::model() != nullptr; });
    }
    static simulation::Level* level() { return Mvc::model()->getLevel(); }
    static b2World* world() { return level()->getCollisionWorld()->getWorld(); }
};

TEST_F(Court, IsBuiltAsItsFilesSayAlsoOnATablet) {
    settings.width = 384;
    settings.height = 512;
    provide("design/hud/level.txt", R"(view -bounds 2 0 0 640 960
        image -name banner -rect 2 0 0 100 100 -zOrder 3
        image -name score -rect 2 0 0 100 100 -zOrder 3 -placeholder)");
    provide(LEVEL, R"(view -bounds 2 0 0 640 960
        image -name rimBack -rect 2 210 470 430 490 -zOrder 2 -boxPhysics
        image -name ground -rect 2 0 0 640 40 -zOrder 0 -boxPhysics -imageless
        image -name ballPlaceholder -rect 2 0 0 50 50 -zOrder 0 -placeholder -boxPhysics)");
    ASSERT_TRUE(open());

    // The files' orders are shifted by different amounts: 3 + 25 for the HUD, 2 + 50 for the
    // level.
    EXPECT_EQ(find("banner")->getLocalZOrder(), 28);
    const engine::Node* rim = find("rimBack");
    EXPECT_EQ(rim->getLocalZOrder(), 52);
    // The file's 640 by 960 space maps to 320 by 480 units, so the middle of the rectangle, (320,
    // 480), lands at (160, 240).
    EXPECT_LT(centreOf(rim).distance({160, 240}), 0.01f);
    EXPECT_NEAR(rim->getBoundingBox().size.height, 44, 0.5f) << "the picture's proportions, not the file's";
    for (const char* unseen : {"score", "ground", "ball", "ballPlaceholder"}) EXPECT_FALSE(find(unseen)) << unseen;
    EXPECT_EQ(level()->getBallPlaceholder()->getFilePath(), "design/levels/basketball/ball.png");

    int walls = 0;
    for (b2Body* body = world()->GetBodyList(); body; body = body->GetNext()) {
        if (body->GetFixtureList()) walls += body->GetFixtureList()->GetFilterData().categoryBits == 0x0800;
    }
    EXPECT_EQ(walls, 2);
}

TEST_F(Court, ABallFallsOntoTheUnseenGroundAndCanBeTakenAway) {
    ASSERT_TRUE(open());
    const int bodies = world()->GetBodyCount();
    // The placeholder's place is where the ball comes to rest. The body is created only after the
    // ball has been raised by 100, so it starts its fall up there.
    const engine::RefPtr ball = level()->addImage(*level()->getBallPlaceholder(), 60);
    const Vec2 lying = ball->pos;
    ball->pos.y += 100;
    ball->createCirclePhysics(level());
    Mvc::controller()->addImageToView(ball);
    const engine::RefPtr sprite = Mvc::controller()->getNodeForImage(ball);
    engine::physics::setOwner(ball->body, ball);
    int landings = 0;
    level()->getContactListener()->registerBeginContactListener(ball, [&](engine::Ref*) { ++landings; });

    seconds(2);
    EXPECT_LT(sprite->getPosition().distance(lying), 1);
    EXPECT_EQ(landings, 1);

    // This takes away the body, removeImageFromView the node. Calling the latter twice must do no
    // harm, and the RefPtr keeps the sprite alive for the question about its parent.
    level()->removeImage(ball);
    seconds(0.1f);
    EXPECT_EQ(world()->GetBodyCount(), bodies);
    Mvc::controller()->removeImageFromView(ball);
    Mvc::controller()->removeImageFromView(ball);
    EXPECT_FALSE(sprite->getParent());
    EXPECT_FALSE(Mvc::controller()->getNodeForImage(ball));
}

TEST_F(Court, TheCameraFollowsSidewaysOnlyBeyondItsDeadZone) {
    ASSERT_TRUE(open());
    // The steps build on each other. A target up to 164 to the right leaves the centre alone, so
    // 200 moves it to 36; to the left the limit is 178, so -192 gives -14. The height stays at 5
    // whatever the target.
    const std::pair<Vec2, Vec2> steps[] = {{{100, 100}, {0, 5}}, {{200, 5}, {36, 5}}, {{-192, 5}, {-14, 5}}};
    for (const auto& [target, centre] : steps) {
        Mvc::controller()->setCameraCenter(target, 0);
        EXPECT_LT(Mvc::layer()->getWorldNode()->getPosition().distance(-centre), 0.001f) << target.x;
    }
}

TEST_F(Court, WithoutItsLevelItSaysSoOnceAndShowsTheRest) {
    forgive(LEVEL);
    // The text breaks off inside the bounds. The HUD must still appear, and ElementsAre with a
    // single matcher demands exactly one error.
    provide(LEVEL, "view -bounds 2 0");
    ASSERT_TRUE(start());
    EXPECT_TRUE(untilShown("banner"));
    EXPECT_THAT(errors(), testing::ElementsAre(testing::HasSubstr(LEVEL)));
}

}  // namespace
