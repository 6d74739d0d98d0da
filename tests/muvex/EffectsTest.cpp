/*
 * Renders filled polygons, lines, draw nodes and blurs on a small stage and checks what comes out.
 * The tests hang their nodes in the fixture's scene, then take a frame with run.picture(). That
 * frame is compared as a whole under a name by expectPicture, or sampled pixel by pixel with
 * colorAt where exact numbers matter. The two tests that draw a blur start from fillScene, which
 * gives them edges to soften.
 */
#include "engine/files/Files.h"
#include "engine/render/TextureCache.h"
#include "engine/scene/Camera.h"
#include "engine/scene/RenderTexture.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/view/DrawNode.h"
#include "muvex/view/FilledPolygon.h"
#include "muvex/view/LineNode.h"
#include "muvex/view/effects/Blur.h"
#include "muvex/view/effects/SpriteBlur.h"
#include "tests/Paint.h"
#include "tests/Picture.h"
#include "tests/muvex/MeasuredStage.h"

#include <gmock/gmock.h>

using namespace muvex;
using engine::Size;
using engine::Vec2;

namespace {

struct EffectsTest : MeasuredStage {
    EffectsTest() { engine::Files::get().setSearchPaths({"tests", "quorvel"}); }

    void fillScene() {
        primitivehelper::newprimitive()->fillcolor(colorhelper::from(0xB7DAE8));
        primitivehelper::helper()->drawfillsquare({0, 0, 320, 480})->add(scene);
        // The stars climb a diagonal, from (0.1, 0.15) of the scene for i = 0 to (0.9, 0.83) for i
        // = 4.
        for (int i = 0; i < 5; ++i) {
            spritehelper::newsprite("star.png")->stw(60)->add(scene)->posr({0.1f + 0.2f * i, 0.15f + 0.17f * i});
        }
        labelhelper::color({224, 97, 134})->newlabel(40, "Sharp text")->add(scene)->posr({0.5f, 0.8f});
    }
};

}  // namespace

TEST_F(EffectsTest, PolygonsShowARepeatingPictureAndLinesRunFromPointToPoint) {
    engine::Texture* checks = engine::TextureCache::get().add(
        paint(32, 32,
              [](Vec2 at) {
                  // Squares of 16 in a tile of 32: (4, 4) and (20, 20) compare equal and are
                  // yellow, (20, 4) does not and is pink.
                  return (at.x < 16) == (at.y < 16) ? engine::ColorRgbaF(1, 0.8f, 0.3f, 1)
                                                    : engine::ColorRgbaF(0.9f, 0.4f, 0.5f, 1);
              }),
        "checks");
    const std::vector<Vec2> arrow = {{20, 20}, {20, 120}, {70, 70}, {120, 120}, {120, 20}};
    for (bool bounds : {false, true}) {
        FilledPolygon* polygon = FilledPolygon::create(checks, arrow, bounds);
        polygon->setPosition(bounds ? Vec2(160, 20) : Vec2());
        scene->addChild(polygon);
        EXPECT_EQ(polygon->getContentSize(), bounds ? Size(100, 100) : Size());
    }
    // The corners span only 10 by 10, but the size reaches to 0: 0 - (-20) = 20 each way.
    FilledPolygon* below = FilledPolygon::create(checks, {{-20, -20}, {-20, -10}, {-10, -10}, {-10, -20}}, true);
    EXPECT_EQ(below->getContentSize(), Size(20, 20)) << "up to the origin";

    for (const Vec2 end : {Vec2(160, 440), Vec2(300, 300), Vec2(20, 220), Vec2(40, 400)}) {
        auto* line = autoreleased(new LineNode);
        line->init();
        line->set({160, 300}, end);
        scene->addChild(line);
    }
    auto* shapes = primitivehelper::newprimitive()->fillcolor({1, 0, 0, 1})->drawfillcircle({40, 170}, 20, 32)->get();
    // helper() goes on with the node made above, so circle and square share it and its one
    // opacity.
    primitivehelper::helper()->fillcolor({0, 0, 1, 1})->drawfillsquare({80, 150, 40, 40})->add(scene);
    shapes->setOpacity(128);  // over both colours
    expectPicture(run.picture(), "polygons-and-lines");
}

TEST_F(EffectsTest, OnlyFilledShapesThatAreThereTakeOverAColourAndAnOpacity) {
    const engine::ColorRgbaF white(1, 1, 1, 1);
    DrawNode* shapes = DrawNode::create();
    shapes->drawSolidRect({0, 0}, {20, 20}, {1, 0, 0, 1});
    shapes->drawSegment({30, 10}, {50, 10}, 10, {0, 0, 1, 0.5f});
    shapes->setLineWidth(20);
    shapes->drawLine({60, 10}, {80, 10}, white);
    // Comes after three shapes and before the last: the rectangle and the segment turn green, the
    // line stays white, and the later rectangle keeps its own colour.
    shapes->setColor({0, 255, 0});
    shapes->setOpacity(128);
    shapes->drawSolidRect({90, 0}, {110, 20}, white);
    scene->addChild(shapes);
    const auto colorsAlongTheRow = [&] {
        const engine::Image picture = run.picture();
        std::vector<int> greens;
        for (int x : {10, 40, 70, 100}) greens.push_back(colorAt(picture, {float(x), 10}).g);
        return greens;
    };
    // Over black, 255 * 128 / 255 = 128. The segment's own alpha of 0.5 is replaced, not
    // multiplied, or it would show 64.
    EXPECT_THAT(colorsAlongTheRow(), testing::ElementsAre(128, 128, 255, 255));
    scene->setCascadeOpacityEnabled(true);
    scene->setOpacity(128);
    EXPECT_THAT(colorsAlongTheRow(), testing::ElementsAre(64, 64, 128, 128)) << "a faded parent fades all of it";
}

TEST_F(EffectsTest, AMissingPictureCannotBeBlurred) {
    run.allowError("none.png");
    EXPECT_EQ(SpriteBlur::create("none.png"), nullptr);
}

TEST_F(EffectsTest, ACapturedScreenTurnsSoftAndGrey) {
    fillScene();
    auto* capture = engine::RenderTexture::create(320, 480);
    capture->begin();
    scene->visit();
    capture->end();
    auto* backdrop = autoreleased(new SpriteBlur);
    backdrop->initWithTexture(capture->getTexture(), {{}, capture->getTexture()->getContentSize()});
    // A render texture holds its rows upside down, so the sprite is flipped to stand upright.
    backdrop->setFlippedY(true);
    backdrop->setPosition(160, 240);
    scene->addChild(backdrop, 10);
    expectPicture(run.picture(), "backdrop");
}

TEST_F(EffectsTest, AScreenIsBlurredWhileItPlays) {
    fillScene();
    // Only the camera and the sprite join the scene, so this reference keeps the blur itself alive
    // once the pool is drained.
    const AtomicRef<effect::blur::Blur*> blur = autoreleased(new effect::blur::Blur);
    blur->init({1, 12}, 0.5f, 1, {}, "shaders/boxBlur.fsh");
    blur->setResolutionPercent(0);
    scene->addChild(blur->getCamera());
    scene->addChild(blur->getSprite());
    expectPicture(run.picture(), "blurred-screen");
}
