/*
 * Draws nodes and checks the pixels that come out: streaks, smooth edges, solid meshes, shrunken
 * pictures, a video panel and frame statistics. A test adds nodes to the scene of its Stage, lets
 * run advance the frames, then reads single points of run.picture() or hands the whole image to
 * expectPicture. Points are in scene units, 320 by 480 to the screen. Sixty frames make a second,
 * so the frames run before a picture decide how far things have moved or faded.
 */
#include "engine/app/Director.h"
#include "engine/app/FrameStatistics.h"
#include "engine/render/TextureCache.h"
#include "engine/scene/Camera.h"
#include "engine/scene/ClippingNode.h"
#include "engine/scene/DrawNode.h"
#include "engine/scene/Layer.h"
#include "engine/scene/MotionStreak.h"
#include "engine/scene/RenderTexture.h"
#include "engine/scene/Sprite3D.h"
#include "engine/ui/VideoPanel.h"
#include "tests/Paint.h"
#include "tests/Picture.h"
#include "tests/Stage.h"

using namespace engine;

namespace {

class OnScreen : public Stage {
protected:
    // A box that stands on the ground, 40 units each way.
    static Sprite3D* block(Node* parent, const Vec2& position, const ColorRgb& color, const std::string& more = "") {
        // The length of the extra text makes the name: "shade 0.5" gives block9.mesh, "texture
        // quarters" block16.mesh. Different texts therefore need different lengths, or they would
        // share one file.
        const std::string file = "block" + std::to_string(more.size()) + ".mesh";
        // Corners 0 to 3 are the base at height 0 and 4 to 7 the top at height 40; the faces refer
        // to them by number. The base is centred on the origin, so a block's position is the
        // middle of its footprint.
        Files::get().writeText(file, more + R"(
            corner -20 -20 0 0 1
            corner 20 -20 0 1 1
            corner 20 20 0 0 1
            corner -20 20 0 1 1
            corner -20 -20 40 0 0
            corner 20 -20 40 1 0
            corner 20 20 40 0 0
            corner -20 20 40 1 0
            face 0 1 2 3
            face 4 5 6 7
            face 0 1 5 4
            face 1 2 6 5
            face 2 3 7 6
            face 3 0 4 7)");
        auto* made = Sprite3D::create(file);
        made->setPosition(position);
        made->setColor(color);
        parent->addChild(made);
        return made;
    }
};

}  // namespace

TEST_F(OnScreen, ASpriteKnowsWhetherItWasOnScreenAlsoWithoutAPictureAndOnSkippedFrames) {
    auto* world = Node::create();
    // The parent is shifted by -1000 and the loop adds 1000 again, so the cases read as screen
    // positions while the bird's own position alone would give wrong answers.
    world->setPosition(-1000, 0);
    scene->addChild(world);
    auto* bird = Sprite::create();
    bird->setContentSize({100, 20});
    world->addChild(bird);
    EXPECT_TRUE(bird->wasOnScreen());

    // The bird is 100 by 20 around its middle. At x -49 its right edge is at 1 and it is seen; at
    // -51 the edge is at -1. After a quarter turn it is 20 wide and 100 high, so at y 520 it
    // reaches down to 470, below the upper border at 480.
    const struct {
        Vec2 position;
        float rotation;
        bool seen;
    } cases[] = {
        {{160, 240}, 0, true},  {{-49, 240}, 0, true},  {{-51, 240}, 0, false}, {{-49, 240}, 90, false},
        {{371, 240}, 0, false}, {{160, 491}, 0, false}, {{160, 520}, 90, true}, {{160, -11}, 0, false},
    };
    for (const auto& [position, rotation, seen] : cases) {
        bird->setPosition(position + Vec2(1000, 0));
        bird->setRotation(rotation);
        run.frame();
        EXPECT_EQ(bird->wasOnScreen(), seen) << position.x << ", " << position.y;
    }

    bird->setPosition(1160, 240);
    run.frame();
    // The bird at (160, 240) lies on the screen but outside this 8 by 8 picture, and visiting it
    // for the picture must not change the answer.
    auto* snapshot = RenderTexture::create(8, 8);
    snapshot->begin();
    world->visit();
    snapshot->end();
    EXPECT_TRUE(bird->wasOnScreen()) << "a snapshot is not the screen";
}

TEST_F(OnScreen, AStreakFollowsItsHeadFadesAndBeginsAfreshAfterAReset) {
    // The trail fades in 0.5 s, which at 4 units a frame is 120 units, from the head at 260 back
    // to 140. So x 208 is near the middle and about half faded, and 130 is past the end. Half the
    // width is 5: red at y 204, nothing at 206.
    auto* streak = MotionStreak::create(0.5f, 8, 10, ColorRgb::RED, nullptr);
    scene->addChild(streak);
    run.frames(3);
    for (int i = 0; i <= 40; ++i) {
        streak->setPosition(100 + 4 * float(i), 200);
        run.frame();
    }
    Image picture = run.picture();
    EXPECT_GT(colorAt(picture, {258, 204}).r, 220);
    EXPECT_EQ(colorAt(picture, {258, 206}), ColorRgb::BLACK);
    EXPECT_EQ(colorAt(picture, {262, 200}), ColorRgb::BLACK);
    EXPECT_NEAR(colorAt(picture, {208, 200}).r, 128, 12);
    EXPECT_EQ(colorAt(picture, {130, 200}), ColorRgb::BLACK);

    // The reset must also forget the last head. Otherwise the next point would be joined to (260,
    // 200), and (260, 390) would be red although the new trail begins at y 400.
    streak->reset();
    for (const float y : {400.0f, 420.0f}) {
        streak->setPosition(260, y);
        run.frame();
    }
    picture = run.picture();
    EXPECT_EQ(colorAt(picture, {258, 200}), ColorRgb::BLACK);
    EXPECT_EQ(colorAt(picture, {260, 390}), ColorRgb::BLACK);
    EXPECT_GT(colorAt(picture, {260, 410}).r, 200);
    run.frames(30);
    EXPECT_EQ(colorAt(run.picture(), {260, 419}), ColorRgb::BLACK);
}

TEST_F(OnScreen, AStreakWhoseHeadHasGoneEndsInAPointAndRunsDry) {
    auto* streak = MotionStreak::create(1, 8, 20, ColorRgb::RED, nullptr);
    scene->addChild(streak);
    for (int i = 0; i <= 40; ++i) {
        streak->setPosition(100 + 4 * float(i), 200);
        run.frame();
    }
    EXPECT_GT(colorAt(run.picture(), {254, 207}).r, 200);
    // After 9 frames, 0.15 s, the end at the head has become narrow but is still lit in its
    // middle. After 31 frames all is gone. By the one second of fading alone, the point at x 200,
    // passed 15 frames before the drying, would only be 46 frames old and still visible.
    streak->runDry(0.5f);
    run.frames(9);
    const Image picture = run.picture();
    EXPECT_EQ(colorAt(picture, {254, 207}), ColorRgb::BLACK);
    EXPECT_GT(colorAt(picture, {254, 200}).r, 100);
    EXPECT_GT(colorAt(picture, {180, 207}).r, 20) << "further back it is still broad";
    run.frames(22);
    EXPECT_EQ(colorAt(run.picture(), {200, 200}), ColorRgb::BLACK);
}

TEST_F(OnScreen, ASmoothEdgeIsOnePixelWideAtAnyScale) {
    for (const float scale : {0.5f, 4.0f}) {
        auto* shape = DrawNode::create();
        // Dividing by the scale keeps the radius at 60 units on the screen, so the edge is at x
        // 160 + 60 = 220, within the range searched below. A picture has two pixels to the unit,
        // hence the steps of 0.5.
        shape->drawSmoothCircle({}, 60 / scale, 64, {1, 0, 0, 1});
        shape->setScale(scale);
        shape->setPosition({160, 240});
        scene->addChild(shape);
        run.frame();
        const Image picture = run.picture();
        int blended = 0;
        for (float x = 200; x < 240; x += 0.5f) {
            const int red = colorAt(picture, {x, 240}).r;
            blended += red > 0 && red < 255;
        }
        EXPECT_GE(blended, 1) << scale;
        EXPECT_LE(blended, 2) << scale;
        shape->removeFromParent();
    }
}

TEST_F(OnScreen, SolidThingsHideEachOtherByDistanceAndFlatOnesByOrder) {
    auto* high = block(scene, {100, 100}, ColorRgb::RED);
    // Red now reaches from height 10 to 50, green only to 40. Where they overlap, from x 100 to
    // 120, red must win although green is drawn later.
    high->setPositionZ(10);
    // If drawing the clip wiped the distances, the green block after it would cover the red one at
    // (110, 100).
    auto* clip = ClippingNode::create(ColorLayer::create(ColorRgba(255, 255, 255, 255), 5, 5));
    clip->addChild(ColorLayer::create(ColorRgba(255, 255, 255, 255)));
    scene->addChild(clip);  // shares a buffer with the distances
    block(scene, {120, 100}, ColorRgb::GREEN);
    auto* flat = ColorLayer::create(ColorRgba(0, 0, 255, 255), 320, 90);
    scene->addChild(flat);
    auto* fading = block(scene, {250, 300}, ColorRgb::WHITE);
    fading->setOpacity(128);
    fading->setForceDepthWrite(true);

    const Image picture = run.picture();
    EXPECT_EQ(colorAt(picture, {110, 100}), ColorRgb::RED);
    EXPECT_EQ(colorAt(picture, {130, 100}), ColorRgb::GREEN);
    EXPECT_EQ(colorAt(picture, {110, 85}), ColorRgb::BLUE);
    EXPECT_NEAR(colorAt(picture, {255, 300}).r, 128, 2) << "its far side shines through";

    // At half size red ends at height 10 + 20 = 30, below green's 40. A distance left over from
    // height 50 would still keep green away.
    high->setScale(0.5f);  // lower too, and the last frame's distances are forgotten
    EXPECT_EQ(colorAt(run.picture(), {105, 100}), ColorRgb::GREEN);
}

// Each block stands on its dark square, also at the edges of the screen.
TEST_F(OnScreen, TiltedCamerasKeepGroundAndSolidThingsTogether) {
    auto *ground = Node::create(), *things = Node::create();
    scene->addChild(ColorLayer::create(ColorRgba(90, 160, 220, 255)));
    // The rows reach from y -80 to 560, beyond both ends of the screen, since a tilted camera can
    // look past them.
    for (int row = -2; row < 14; ++row) {
        for (int column = 0; column < 8; ++column) {
            if ((row + column) % 2 == 0) continue;
            auto* tile = ColorLayer::create(ColorRgba(255, 255, 255, 90), 40, 40);
            tile->setPosition(40 * float(column), 40 * float(row));
            ground->addChild(tile);
        }
    }
    for (const Vec2& position : {Vec2(30, -5), Vec2(290, 470), Vec2(160, 240)}) {
        auto* square = ColorLayer::create(ColorRgba(20, 30, 60, 255), 50, 50);
        // A layer is placed by its lower left corner, a block by its middle. The square is 50 wide
        // and the block 40, so a rim of 5 units surrounds the base.
        square->setPosition(position - Vec2(25, 25));
        ground->addChild(square);
        block(things, position, {255, 200, 40}, "shade 0.5");
    }
    block(things, {180, 290}, {240, 80, 80}, "shade 0.5")->setRotation(30);  // drawn later, and stands behind
    block(things, {80, 360}, {120, 230, 120}, "shade 0.5")->setRotation3D({0, 45, 20});
    // The texture must be in the cache before a mesh is made that names it. Its quarters are red,
    // yellow, magenta and white, which tells which way round it lies.
    TextureCache::get().add(paint(16, 16, [](Vec2 at) { return ColorRgbaF(1, at.y > 8, at.x > 8, 1); }), "quarters");
    block(things, {250, 120}, ColorRgb::WHITE, "texture quarters")->setRotation(-15);

    // Two cameras with the same tilt draw the ground and the things. If they projected
    // differently, the blocks would slide off their squares.
    for (const auto& [layer, flag] : {std::pair(ground, Camera::USER1), std::pair(things, Camera::USER2)}) {
        auto* camera = Camera::create();
        camera->setCameraFlag(flag);
        camera->setRotation3D({30, 0, 0});
        layer->setCameraMask(flag);
        scene->addChild(layer);
        scene->addChild(camera);
    }
    expectPicture(run.picture(), "tilted-camera");
}

TEST_F(OnScreen, ALargePictureShownSmallIsSmoothAndTakesNothingFromItsNeighbours) {
    // On the left of the sheet fine lines, which are yellow above and red below; on the right blue.
    Texture* sheet = Texture::create(paint(800, 400, [](Vec2 at) {
        if (at.x > 400) return ColorRgbaF(0, 0, 1, 1);
        return int(at.x) % 4 == 0 ? ColorRgbaF(1, at.y > 200, 0, 1) : ColorRgbaF(0, 0, 0, 1);
    }));
    // At scale 0.11 the 200 units become 22, from x 89 to 111, so about 9 pixels of the sheet fall
    // on one of the picture. One column in four is lit, and an even mix of them gives 255 / 4,
    // about 64.
    for (const bool flipped : {false, true}) {
        auto* badge = Sprite::createWithTexture(sheet, {0, 0, 200, 200});
        badge->setScale(0.11f);
        badge->setFlippedY(flipped);
        badge->setPosition(100, flipped ? 200 : 100);
        scene->addChild(badge);
    }
    const Image picture = run.picture();
    for (float x = 89; x < 111; x += 0.5f) {
        // Only the yellow half has green in it, and flipping moves that half below the middle. Any
        // blue would have leaked in from the right part of the sheet.
        for (const auto& [y, green] : {std::pair(105.0f, 64), {95.0f, 0}, {205.0f, 0}, {195.0f, 64}}) {
            const ColorRgb color = colorAt(picture, {x, y});
            EXPECT_NEAR(color.r, 64, 4) << x;
            EXPECT_NEAR(color.g, green, 4) << x;
            EXPECT_EQ(color.b, 0) << x;
        }
    }
}

TEST_F(OnScreen, AVideoPanelShowsThePictureOfTheSameNameAndCanBeLooped) {
    // The panel for help.mp4 shows this picture. At 2 to 1 in a width of 100 it is 50 high and
    // covers y 215 to 265, so 263 is green and 267 stays black.
    Files::get().writeBytes("help.png", encodePng(paint(20, 10, [](Vec2) { return ColorRgbaF(0, 1, 0, 1); })));
    auto* panel = VideoPanel::create("help.mp4");
    panel->setKeepAspectRatio(true);
    panel->setContentSize({100, 100});
    panel->setPosition(160, 240);
    int ends = 0;
    panel->setEventCallback([&](VideoPanel::Event event) {
        if (event != VideoPanel::Event::Completed) return;
        ++ends;
        // Going back to the start and playing on makes the loop, so two and a half lengths bring
        // two ends.
        panel->seekTo(0);
        panel->play();
    });
    scene->addChild(panel);
    panel->play();
    run.frames(int(2.5f * 60 * VideoPanel::DURATION));
    EXPECT_EQ(ends, 2);
    const Image picture = run.picture();
    EXPECT_EQ(colorAt(picture, {112, 263}), ColorRgb::GREEN);
    EXPECT_EQ(colorAt(picture, {160, 267}), ColorRgb::BLACK);
}

TEST_F(OnScreen, FrameStatisticsCountWhatWasDrawnAndShowOnlyWhenAskedFor) {
    scene->addChild(ColorLayer::create(ColorRgba(0, 0, 90, 255)));
    const Image plain = run.picture();
    Director::get().setDisplayStats(true);
    EXPECT_FALSE(run.picture().pixels == plain.pixels);
    // The switch sits in the shared Director, so it has to be off again before other tests run.
    Director::get().setDisplayStats(false);
    EXPECT_TRUE(run.picture().pixels == plain.pixels);

    FrameStatistics statistics;
    for (int i = 0; i < 16; ++i) {
        run.frame();
        run.picture();
        statistics.draw(Renderer::get());
    }
    EXPECT_EQ(statistics.getText(), "4 corners\n1 calls\n30 a second");
}
