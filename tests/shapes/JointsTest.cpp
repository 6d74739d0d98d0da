/*
 * Checks how neighbouring blocks are made to look like one body, and the line figures drawn
 * between stars. Joints are counted as child nodes, or looked for as bright pixels in a picture of
 * the screen where they are drawn into a texture. The two joining contexts differ in where a joint
 * ends up: as a sprite in the block's batch, or baked into a texture once it has slid into place.
 */
#include "common/joinable/RenderTextureGridJoinableJoiningContext.h"
#include "engine/scene/SpriteBatch.h"
#include "shapes/constellation/ConstellationNode.h"
#include "shapes/constellation/Drawer.h"
#include "shapes/joinable/SpriteBatchGridJoinableJoiningContext.h"
#include "shapes/view/ShapeNode.h"
#include "tests/Picture.h"
#include "tests/shapes/Board.h"

namespace {

using shapes::GridJoinable;
using Batched = shapes::SpriteBatchGridJoinableJoiningContext;
using Baked = common::RenderTextureGridJoinableJoiningContext;

struct JointsTest : OnABoard {
    std::size_t jointsAt(int x, int y) const {
        // One child of the batch is the block's own picture, which a block without joints has too.
        return board->getBlockAt({x, y})->getTopSpriteBatchNode()->getChildrenCount() - 1;
    }
    // How bright the screen is there, from 0 to 255.
    int redAt(const engine::Vec2& point) {
        const engine::Image picture = run.picture();
        // The picture has two pixels to a unit and its first row at the top, while y grows
        // upwards: (173, 240) is row 480, column 346. Four bytes make a pixel, red first.
        return picture
            .pixels[4 * (static_cast<int>(960 - 2 * point.y) * picture.width + static_cast<int>(2 * point.x))];
    }
};

TEST_F(JointsTest, ShapesShowAsOneBodyEach) {
    lay({"aab.c", "aabbc", "d.ecc"});
    muvex::nodehelper::set(shapes::ShapeNode::create({{0, 0}, {1, 0}, {2, 0}, {1, 1}, {2, 1}}))
        ->color(0x3B90CE)
        ->pos({160, 100})
        ->add(scene);
    expectPicture(run.picture(), "joined-shapes");
}

TEST_F(JointsTest, ACornerClosesOnlyWhileAllThreeNeighboursAreJoined) {
    lay({"aa", "ab"});
    EXPECT_EQ(jointsAt(0, 1), 2u);
    shapes::view::Shapes both = board->getShapes();
    // Joining twice must add nothing the second time. Each of the four cells then has two sides
    // and one corner.
    for (int times = 0; times < 2; ++times) board->joinShapes(both[0], both[1], Batched::create(false));
    for (const auto& cell : board->getGrid()->getCells()) EXPECT_EQ(jointsAt(cell.x, cell.y), 3u);

    // Redrawing takes away the joints between the two shapes and keeps those within each: a is an
    // L again, and b stands alone.
    board->redrawShapes(both, Batched::create(false));
    EXPECT_EQ(jointsAt(0, 1), 2u);
    EXPECT_EQ(jointsAt(0, 0), 1u);
    EXPECT_EQ(jointsAt(1, 0), 0u);
}

TEST_F(JointsTest, ABridgeSlidesOutInItsGamesTimeAndMarksShowOuterCorners) {
    const shapes::BlockStyle style{.sideJointSeconds = 0.25f, .marksOuterCorners = true};
    auto *left = shapes::BoardLayer::Block::create(style), *right = shapes::BoardLayer::Block::create(style);
    board->addChild(left);
    board->addChild(right);
    right->setGridPosition({2, 0});
    EXPECT_FALSE(GridJoinable::tryJoin(left, right, Batched::create(true)));

    right->setGridPosition({1, 0});
    auto* context = Batched::create(true, true);
    EXPECT_TRUE(GridJoinable::tryJoin(left, right, context));
    context->finish();
    EXPECT_EQ(left->getChildrenCount(), 3u);  // its frames, and the two corners on the left

    const engine::Node* bridge = left->getTopSpriteBatchNode()->getChildren().back();
    EXPECT_NEAR(bridge->getPositionX(), -9.6f, 0.01f);
    // The two waits lie on either side of the 0.25 seconds set in the style: after 0.15 the bridge
    // is still on its way, after 0.3 it has arrived.
    wait(0.15f);
    EXPECT_LT(bridge->getPositionX(), -0.5f);
    wait(0.15f);
    EXPECT_NEAR(bridge->getPositionX(), 0, 0.01f);
}

TEST_F(JointsTest, JointsCanBeBakedIntoAPicture) {
    auto* texture = engine::RenderTexture::create(32, 32);
    texture->clear(0, 0, 0, 1);
    muvex::nodehelper::set(texture)->pos({160, 240})->add(scene);
    const auto side = Baked::getCreateSideJointFunction(texture);

    // Without sliding, the joint is drawn into the texture only by finish. The reference keeps the
    // context alive until then, across the picture taken in between.
    const engine::RefPtr<Baked> context = Baked::create(false);
    side(1, 0, 0, {1, 0}, context);
    EXPECT_EQ(redAt({173, 240}), 0);
    context->finish();
    EXPECT_EQ(redAt({173, 240}), 255);

    // Sliding joints are sprites on the texture first. When they arrive they are drawn into it and
    // the sprites go, which leaves the side above and the lower left corner bright and the side
    // below dark.
    side(0, 1, 270, {0, 1}, Baked::create(true));
    Baked::getCreateCornerJointFunction(texture)(-1, -1, 90, Baked::create(true));
    EXPECT_EQ(texture->getSprite()->getChildrenCount(), 2u);
    wait(0.4f);
    EXPECT_EQ(texture->getSprite()->getChildrenCount(), 0u);
    EXPECT_EQ(redAt({160, 253}), 255);
    EXPECT_EQ(redAt({147, 227}), 255);
    EXPECT_EQ(redAt({160, 227}), 0);
}

TEST_F(JointsTest, StarsRestUntilNudgedAndThenDriftAsAFigure) {
    auto* sky = shapes::ConstellationNode::create();
    scene->addChild(sky);
    const auto& stars = sky->getStars();
    ASSERT_EQ(stars.size(), 12u);
    const auto places = [&] {
        std::vector<engine::Vec2> all;
        for (const auto& star : stars) all.push_back(star->getPosition());
        return all;
    };
    const auto before = places();
    const auto furthestMove = [&] {
        float furthest = 0;
        for (std::size_t i = 0; i < before.size(); ++i) furthest = std::max(furthest, places()[i].distance(before[i]));
        return furthest;
    };
    wait(2.8f);
    EXPECT_LT(furthestMove(), 1);  // the joints of the closed figure settle a little
    wait(20);
    EXPECT_GT(furthestMove(), 3);
    // The stars drift together: the distance between two linked ones may change a little, though
    // both have moved.
    EXPECT_NEAR(places()[0].distance(places()[1]), before[0].distance(before[1]), 2);
    EXPECT_LT(sky->getConnections().back().getLineNode()->getTo().distance(places()[11]), 0.5f);
    sky->removeFromParent();
    run.frames(2);
}

TEST_F(JointsTest, ADrawersLinesFollowItsStars) {
    auto* drawer = shapes::Drawer::create();
    scene->addChild(drawer);
    for (float x : {100, 200}) drawer->starNodes.pushBack(muvex::nodehelper::newnode()->pos({x, 100})->get());
    drawer->links = {{1}, {}};
    // The background at the place where the line will pass later serves as the measure for dark.
    // After the move the line runs from (100, 100) to (200, 200), through (150, 150).
    const int dark = redAt({150, 150});
    EXPECT_GT(redAt({150, 100}), dark);
    drawer->starNodes[1]->setPosition(200, 200);
    EXPECT_EQ(redAt({150, 100}), dark);
    EXPECT_GT(redAt({150, 150}), dark);
}

}  // namespace
