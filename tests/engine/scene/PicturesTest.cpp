/*
 * Builds scenes on a chequered background and compares them with stored pictures by name through
 * expectPicture. The textures are painted in code and put into the TextureCache, where nodes and
 * particle files find them by name, so painting has to come first. Painted textures have two
 * pixels to a unit. Moving things are advanced by a fixed number of frames before the picture is
 * taken, and some scenes are changed and compared again under another name.
 */
#include "engine/actions/MoveActions.h"
#include "engine/render/Screen.h"
#include "engine/render/TextureCache.h"
#include "engine/scene/ClippingNode.h"
#include "engine/scene/DrawNode.h"
#include "engine/scene/Layer.h"
#include "engine/scene/NineSlice.h"
#include "engine/scene/ParticleEmitter.h"
#include "engine/scene/ProgressTimer.h"
#include "engine/scene/RenderTexture.h"
#include "engine/scene/SpriteBatch.h"
#include "tests/Paint.h"
#include "tests/Picture.h"
#include "tests/Stage.h"

using namespace engine;

namespace {

// Fills whatever lies outside a painted shape.
const ColorRgbaF CLEAR;

class Pictures : public Stage {
protected:
    // A round box with a light edge: 32 units, its corners 10.
    static Texture* box() {
        return TextureCache::get().add(paint(64, 64,
                                             [](Vec2 at) {
                                                 // Distances here are in pixels: 20 for the corner is
                                                 // 10 units, and the white edge of 6 is 3 units wide.
                                                 // Further in the box is grey, so a colour set on a
                                                 // node comes out darker there than at the edge.
                                                 const float inside = insideRoundBox(at, {64, 64}, 20);
                                                 if (inside < 0) return CLEAR;
                                                 return inside < 6 ? ColorRgbaF(1, 1, 1, 1)
                                                                   : ColorRgbaF(0.7f, 0.7f, 0.7f, 1);
                                             }),
                                       "box");
    }
    // A disc of 16 units with a notch at the top, so that one sees how it is turned.
    static Texture* disc() {
        return TextureCache::get().add(paint(32, 32,
                                             [](Vec2 at) {
                                                 // The notch runs from the centre upwards, as y grows
                                                 // towards the top.
                                                 const bool notch = std::abs(at.x - 16) < 3 && at.y > 16;
                                                 const bool inside = at.distance({16, 16}) < 15 && !notch;
                                                 return inside ? ColorRgbaF(1, 1, 1, 1) : CLEAR;
                                             }),
                                       "disc");
    }

    void addPattern() {
        auto* pattern = DrawNode::create();
        // Sixteen columns and 24 rows of 20 units cover 320 by 480. Starting at i % 2 moves each
        // odd row by one cell, which makes the chequers.
        for (int i = 0; i < 24; ++i)
            for (int k = i % 2; k < 16; k += 2)
                pattern->drawSolidRect(Vec2(float(k), float(i)) * 20, Vec2(float(k + 1), float(i + 1)) * 20,
                                       {0.25f, 0.35f, 0.5f, 1});
        // The negative orders keep both layers behind the things under test, whenever those are
        // added.
        scene->addChild(ColorLayer::create({120, 140, 170, 255}), -2);
        scene->addChild(pattern, -1);
    }
};

TEST_F(Pictures, BoxesGrowAndShrinkWithTheirCornersRound) {
    addPattern();
    struct Case {
        Size size;
        Vec2 at;
        ColorRgb color;
        int opacity;
    };
    // Puts the texture into the cache, where the slices below look for it by name.
    box();
    // The last three sizes are smaller in one direction than two corners of 10 together, and the
    // very last has no width at all, so the corners can't keep their full size.
    for (const Case& one : {Case{{200, 60}, {160, 420}, ColorRgb::WHITE, 255},
                            {{60, 200}, {60, 240}, {255, 160, 60}, 255},
                            {{120, 120}, {190, 260}, {90, 220, 120}, 128},
                            {{12, 40}, {140, 120}, {255, 90, 90}, 255},
                            {{40, 8}, {200, 120}, {255, 90, 90}, 255},
                            {{0, 40}, {240, 120}, {255, 90, 90}, 255}}) {
        // The middle part starts at 10 and is 12 wide, which leaves 32 - 10 - 12 = 10 units for
        // the corners on the far side.
        auto* slice = NineSlice::create("box", Rect(), {10, 10, 12, 12});
        slice->setContentSize(one.size);
        slice->setPosition(one.at);
        slice->setColor(one.color);
        slice->setOpacity(one.opacity);
        scene->addChild(slice);
    }
    expectPicture(run.picture(), "boxes");
}

// Blocks of the puzzle: small batches whose cells lie in a grid, drawn on the stage and baked into a picture.
TEST_F(Pictures, BlocksLookAlikeWhenBaked) {
    addPattern();
    const std::vector<Vec2> square{{0, 0}, {1, 0}, {0, 1}, {1, 1}}, corner{{0, 0}, {0, 1}, {0, 2}, {1, 0}};
    const auto makeBlock = [&](const std::vector<Vec2>& cells, const ColorRgb& color) {
        auto* batch = SpriteBatch::createWithTexture(box());
        for (const Vec2& cell : cells) {
            auto* sprite = Sprite::createWithTexture(box());
            // Sprites are placed by their middle, so cell (1, 0) goes to (48, 16) and the block
            // begins exactly at the batch's origin.
            sprite->setPosition(cell * 32 + Vec2(16, 16));
            sprite->setColor(color);
            sprite->setOpacity(200);
            batch->addChild(sprite);
        }
        return batch;
    };
    float y = 300;
    for (auto& [cells, color] : {std::pair{square, ColorRgb(255, 120, 60)}, {corner, ColorRgb(90, 200, 255)}}) {
        Node* live = makeBlock(cells, color);
        live->setPosition(40, y);
        scene->addChild(live);

        auto* baked = RenderTexture::create(64, 96);
        // Clearing to nothing lets the background show through round corners and empty cells, as
        // it does around the live block.
        baked->beginWithClear(0, 0, 0, 0);
        // This second block never joins the scene; it is drawn only by this visit, between begin
        // and end.
        makeBlock(cells, color)->visit();
        baked->end();
        // The baked picture is placed by its middle, half of 64 by 96. Its left edge is then at
        // 200, which is 160 to the right of the live block at 40.
        baked->setPosition(200 + 32, y + 48);
        scene->addChild(baked);
        y -= 200;
    }
    const Image picture = run.picture();
    expectPicture(picture, "blocks");
    // 160 units to the right everything repeats, but for the rounding of colours that are mixed twice.
    int different = 0;
    // A row has 640 pixels of 4 bytes, 2560 in all, and 1280 bytes further on is the point 160
    // units to the right. The background repeats every 40 units, so it matches too.
    for (std::size_t row = 0; row < 960; ++row)
        for (std::size_t i = 0; i < 320 * 4; ++i)
            different += std::abs(picture.pixels[row * 2560 + i] - picture.pixels[row * 2560 + 1280 + i]) > 3;
    EXPECT_EQ(different, 0);
}

TEST_F(Pictures, AWipeClosesFromTheRight) {
    addPattern();
    const Rect& view = Screen::get().visible;
    auto* wipe = GradientLayer::create({200, 40, 80, 0}, {200, 40, 80, 0}, {1, 0});
    wipe->setAnchorPoint({0, 0});
    // One unit more on each side puts the edges of the layer outside the view, so no gap can show
    // along the border.
    wipe->setPosition(view.origin - Vec2(1, 1));
    wipe->setContentSize(view.size + Size(2, 2));
    scene->addChild(wipe);
    // The same layer is used three times, so new opacities must also take effect after it has been
    // drawn once.
    for (auto& [name, start, end] : {std::tuple{"wipe-1", 0, 128}, {"wipe-2", 0, 255}, {"wipe-3", 128, 255}}) {
        wipe->setStartOpacity(start);
        wipe->setEndOpacity(end);
        expectPicture(run.picture(), name);
    }
}

TEST_F(Pictures, ClipsCutByShapesThatMove) {
    addPattern();
    const auto clipAt = [&](Vec2 at, Node* stencil) {
        auto* clip = ClippingNode::create(stencil);
        clip->setPosition(at);
        clip->addChild(ColorLayer::create({255, 200, 0, 255}, 100, 100));
        // A layer grows from its lower left corner, so this puts the 100 by 100 content around the
        // clip's position.
        clip->getChildren()[0]->setPosition(-50, -50);
        scene->addChild(clip);
        return clip;
    };
    const auto bigDisc = [&] {
        auto* sprite = Sprite::createWithTexture(disc());
        sprite->setScale(5);
        return sprite;
    };
    clipAt({80, 400}, bigDisc());  // the whole picture cuts, a square
    // With the threshold only the opaque part of the disc cuts, and its round outline and notch
    // can be seen.
    clipAt({240, 400}, bigDisc())->setAlphaThreshold(0.5f);

    auto* shrinking = DrawNode::create();
    shrinking->drawDot({}, 40, {1, 1, 1, 1});
    // The stencil isn't added as a child, yet its action has to run. After 30 of 60 frames an even
    // shrinking gives 1 - 0.8 / 2 = 0.6, a hole with a radius of about 24.
    shrinking->runAction(ScaleTo::create(1, 0.2f));
    clipAt({80, 280}, shrinking)->setInverted(true);

    auto* outer = clipAt({240, 280}, bigDisc());
    outer->setAlphaThreshold(0.5f);
    auto* bar = DrawNode::create();
    bar->drawSolidRect({-50, -10}, {50, 10}, {1, 1, 1, 1});
    // A clip within a clip: red may show only where the tilted bar and the outer disc both let it
    // through.
    auto* inner = ClippingNode::create(bar);
    inner->setRotation(30);
    inner->addChild(ColorLayer::create({200, 0, 0, 255}, 100, 100));
    inner->getChildren()[0]->setPosition(-50, -50);
    outer->addChild(inner);

    // A stencil that draws nothing lets nothing through, or everything when inverted. The third
    // clip has no stencil at all.
    clipAt({80, 160}, Node::create());
    clipAt({240, 160}, Node::create())->setInverted(true);
    clipAt({80, 50}, nullptr);
    // A stencil that is also a child shows itself, cut by itself.
    auto* star = bigDisc();
    star->setScale(3);
    auto* self = clipAt({240, 50}, star);
    self->setAlphaThreshold(0.5f);
    self->addChild(star);
    // The star is stencil and child in one node, so this late turn must show in both its roles.
    star->setRotation(90);

    run.frames(30);
    expectPicture(run.picture(), "clips");
}

TEST_F(Pictures, ParticlesStayBehindWhenTheirSourceMoves) {
    TextureCache::get().add(paint(32, 16,
                                  [](Vec2 at) {
                                      // An ellipse with half axes of 16 and 7 pixels: 256 and 49
                                      // are their squares.
                                      const Vec2 from = at - Vec2(16, 8);
                                      const bool inside = from.x * from.x / 256 + from.y * from.y / 49 < 1;
                                      return inside ? ColorRgbaF(1, 1, 1, 1) : CLEAR;
                                  }),
                            "feather");
    Files::get().writeText("feathers.plist", R"(<?xml version="1.0" encoding="UTF-8"?>
        <plist version="1.0"><dict>
        <key>texture</key><string>feather</string>
        <key>rate</key><integer>60</integer> <key>limit</key><integer>80</integer> <key>duration</key><real>-1</real>
        <key>life</key><array><real>0.9</real><real>0.2</real></array>
        <key>angle</key><array><real>90</real><real>20</real></array>
        <key>speed</key><array><real>120</real><real>30</real></array>
        <key>gravity</key><array><real>0</real><real>-120</real></array>
        <key>startSize</key><array><real>16</real><real>4</real></array>
        <key>endSize</key><array><real>8</real><real>0</real></array>
        <key>spin</key><array><real>0</real><real>200</real></array>
        <key>startColor</key><array><real>1</real><real>1</real><real>0.4</real><real>1</real></array>
        <key>endColor</key><array><real>1</real><real>0.2</real><real>0.2</real><real>0</real></array>
        </dict></plist>)");
    addPattern();
    auto* movedSource = ParticleEmitter::create("feathers.plist");
    movedSource->setPosition(40, 280);
    auto* movedNode = ParticleEmitter::create("feathers.plist");
    movedNode->setPosition(40, 60);
    movedNode->setRotation(-30);
    for (Node* emitter : {movedSource, movedNode}) scene->addChild(emitter);
    for (auto& [name, frames] : {std::pair{"particles-1", 12}, {"particles-2", 48}}) {
        for (int i = 0; i < frames; ++i) {
            // Both emitters go 4 units a frame, one by its source and one by the node itself.
            // Particles already in flight must not be carried along, so both draw a trail: 48
            // units by the first picture, 240 by the second.
            movedSource->settings().source.x += 4;
            movedNode->setPositionX(movedNode->getPositionX() + 4);
            run.frame();
        }
        expectPicture(run.picture(), name);
    }
}

TEST_F(Pictures, ShapesAndProgress) {
    addPattern();
    auto* shapes = DrawNode::create();
    // As both colours are translucent, places where a shape paints over itself would stand out.
    const ColorRgbaF white{1, 1, 1, 0.6f}, red{1, 0.2f, 0.2f, 0.6f};
    shapes->drawSolidRect({20, 400}, {80, 460}, red);
    shapes->drawRect({100, 400}, {160, 460}, white);
    shapes->drawSolidCircle({210, 430}, 30, 0, 6, red);
    shapes->drawCircle({280, 430}, 30, 0, 24, true, white);
    shapes->drawSegment({30, 350}, {130, 370}, 12, red);
    shapes->drawLine({160, 340}, {220, 380}, white);
    shapes->drawPolygon({{240, 330}, {300, 330}, {310, 380}, {250, 390}}, red, 6, white);
    shapes->drawDot({40, 300}, 12, white);
    shapes->drawPoint({80, 300}, 12, white);
    scene->addChild(shapes);

    Vec2 at(40, 200);
    // From nothing to full, 48 units apart. Each sprite serves two timers, the reversed one 60
    // units below the other.
    for (float percent : {0.0f, 10.0f, 33.0f, 50.0f, 80.0f, 100.0f}) {
        auto* picture = Sprite::createWithTexture(box());
        picture->setColor({255, 200, 60});
        for (bool reversed : {false, true}) {
            auto* timer = ProgressTimer::create(picture);
            timer->setPercentage(percent);
            timer->setReverseDirection(reversed);
            timer->setPosition(at + Vec2(0, reversed ? -60 : 0));
            scene->addChild(timer);
        }
        at.x += 48;
    }
    expectPicture(run.picture(), "shapes");
}

}  // namespace
