/*
 * Draws small scenes and reads the finished picture back, to check colours, the number of draw
 * calls and the fate of textures. Nodes go into the stage's scene, run.picture() draws a frame and
 * returns its pixels, and at() looks up the colour at a place given in design units. Textures hold
 * two pixels to a unit, so a square of 8 pixels is 4 units wide. Errors that a test provokes are
 * announced beforehand with run.allowError(). The last test repeats this on a screen of another
 * shape.
 */
#include "engine/base/Clock.h"
#include "engine/frame/MainThreadQueue.h"
#include "engine/render/Renderer.h"
#include "engine/render/Screen.h"
#include "engine/render/SpriteFrame.h"
#include "engine/render/TextureCache.h"
#include "engine/scene/Camera.h"
#include "engine/scene/ClippingNode.h"
#include "engine/scene/Layer.h"
#include "engine/scene/RenderTexture.h"
#include "tests/Patience.h"
#include "tests/Stage.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;

namespace {

// Four bytes per pixel, row by row. Colours with transparency must be given already multiplied by
// their alpha, as the blending test shows.
Image plain(const ColorRgba& color, int side = 8) {
    Image image{side, side, {}};
    for (int i = 0; i < side * side; ++i)
        for (int part : {color.r, color.g, color.b, color.a}) image.pixels.push_back(std::uint8_t(part));
    return image;
}

// The colour at a place of the design.
ColorRgb at(const Image& picture, float x, float y) {
    const Screen& screen = Screen::get();
    // The visible part needn't begin at zero, so its origin is taken off before scaling to pixels.
    // The place has to be on the screen, for nothing checks the index.
    const Vec2 pixel = (Vec2(x, y) - screen.visible.origin) * screen.pixelsPerUnit;
    // Pictures store the top row first, while y in the design grows upwards.
    const auto row = static_cast<std::size_t>(picture.height - 1 - static_cast<int>(pixel.y));
    const auto* p = picture.pixels.data() + 4 * (row * std::size_t(picture.width) + std::size_t(pixel.x));
    return {p[0], p[1], p[2]};
}

class RenderTest : public Stage {
protected:
    // The position is the square's middle. The parent holds the sprite, so the returned pointer is
    // good while it stays there.
    Sprite* addSquare(Node* parent, Texture* texture, float x, float y) {
        auto* sprite = Sprite::createWithTexture(texture);
        sprite->setPosition(x, y);
        parent->addChild(sprite);
        return sprite;
    }
};

TEST_F(RenderTest, LeavesOutOnlyWhatABackdropHidesWholly) {
    const Rect screen = Screen::get().visible;
    // Close to the corner, where a shifted or turned backdrop uncovers the screen first.
    const Vec2 corner = screen.origin + Vec2(2, 2);
    addSquare(scene, Texture::create(plain({255, 0, 0, 255}, 32)), corner.x, corner.y);
    Sprite* backdrop = addSquare(scene, Texture::create(plain({0, 0, 255, 255})), 0, 0);
    // Stretched to exactly the size of the screen, so that even a small shift leaves a gap.
    backdrop->setScaleX(screen.size.width / backdrop->getContentSize().width);
    backdrop->setScaleY(screen.size.height / backdrop->getContentSize().height);

    const struct {
        const char* how;
        float shift, turn;
        std::uint8_t opacity;
        bool hides;
    } CASES[] = {
        {"over all", 0, 0, 255, true},
        {"moved aside", 5, 0, 255, false},
        {"tilted", 0, 20, 255, false},
        {"see-through", 0, 0, 128, false},
    };
    for (const auto& one : CASES) {
        // A shift of 5 units bares a strip at the left, and the corner is only 2 units in.
        backdrop->setPosition(screen.getMidX() + one.shift, screen.getMidY());
        backdrop->setRotation(one.turn);
        backdrop->setOpacity(one.opacity);
        EXPECT_EQ(at(run.picture(), corner.x, corner.y).r == 0, one.hides) << one.how;
        // When hidden, the red square isn't even sent: one call is left instead of two.
        EXPECT_EQ(Renderer::get().getDrawCalls(), one.hides ? 1 : 2) << one.how;
    }
}

TEST_F(RenderTest, JoinsWhatCanBeSentTogether) {
    const RefPtr<Texture> red = Texture::create(plain({255, 0, 0, 255}));
    const RefPtr<Texture> blue = Texture::create(plain({0, 0, 255, 255}));
    // The squares hang under a hundred different parents, but with one texture and one blending
    // they fit in a single call.
    for (int block = 0; block < 100; ++block) {
        Node* batch = Node::create();
        scene->addChild(batch);
        for (int i = 0; i < 4; ++i) addSquare(batch, red, float(block), float(i * 20));
    }
    run.picture();
    EXPECT_EQ(Renderer::get().getDrawCalls(), 1);

    // The order of drawing must be kept, so red, blue, red again and red with another blending
    // make four calls. The fully transparent square adds none.
    addSquare(scene, blue, 10, 10);
    addSquare(scene, blue, 20, 10)->setOpacity(0);
    addSquare(scene, red, 30, 10);
    addSquare(scene, red, 40, 10)->setBlendFunc(Blend::Opaque);
    run.picture();
    EXPECT_EQ(Renderer::get().getDrawCalls(), 4);

    // More corners than one call can tell apart.
    for (int i = 0; i < 17000; ++i) addSquare(scene, blue, 300, 300);
    // 17,000 squares have 68,000 corners, while an index of 16 bits reaches 65,536. This last
    // square lies past that border and shows whether the indices were started anew.
    addSquare(scene, blue, 100, 300);
    const Image picture = run.picture();
    EXPECT_LT(Renderer::get().getDrawCalls(), 15);
    EXPECT_EQ(at(picture, 300, 300), ColorRgb::BLUE);
    EXPECT_EQ(at(picture, 100, 300), ColorRgb::BLUE);
}

TEST_F(RenderTest, OpaquePicturesReplaceWhatLiesBehind) {
    scene->addChild(ColorLayer::create({255, 255, 255, 255}));
    Texture* glass = Texture::create(plain({128, 0, 0, 128}));
    addSquare(scene, glass, 10, 10);
    addSquare(scene, glass, 20, 10)->setBlendFunc(Blend::Opaque);
    const Image picture = run.picture();
    // Normal blending adds what the glass lets through: 128 + 127 = 255 for red and 0 + 127 for
    // the others. Opaque copies the glass as it is.
    EXPECT_EQ(at(picture, 10, 10), ColorRgb(255, 127, 127));
    EXPECT_EQ(at(picture, 20, 10), ColorRgb(128, 0, 0));
}

TEST_F(RenderTest, SheetsNameTheirPictures) {
    // One good entry and three bad ones. The wide one starts at 10 and has the largest 32-bit
    // width, so a plain sum of both would overflow.
    Files::get().writeText("blocks.plist", R"(<plist version="1.0"><dict><key>frames</key><dict>
        <key>puzzle/block0.png</key><dict><key>x</key><integer>4</integer><key>y</key><integer>2</integer>
            <key>width</key><integer>8</integer><key>height</key><integer>6</integer></dict>
        <key>wide.png</key><dict><key>x</key><integer>10</integer><key>y</key><integer>0</integer>
            <key>width</key><integer>2147483647</integer><key>height</key><integer>6</integer></dict>
        <key>empty.png</key><dict/>
        <key>word.png</key><string>no dictionary</string>
        </dict></dict></plist>)");
    run.allowError("lies outside of the picture");
    RefPtr<Texture> texture = Texture::create(plain({0, 255, 0, 255}, 16));
    auto& cache = SpriteFrameCache::get();
    cache.addSheet("blocks.plist", texture);
    RefPtr<SpriteFrame> frame = cache.find("puzzle/block0.png");
    ASSERT_TRUE(frame);
    // Pixels are halved to units: 4, 2, 8, 6 becomes 2, 1, 4, 3.
    EXPECT_EQ(frame->getRect(), Rect(2, 1, 4, 3));
    // The last name lacks its folder: frames are found by their full name only.
    for (const char* name : {"wide.png", "empty.png", "word.png", "block0.png"}) EXPECT_FALSE(cache.find(name)) << name;
    EXPECT_EQ(frame->getTexture(), texture);

    run.allowError("missing.p");
    cache.addSheet("missing.plist");
    EXPECT_EQ(run.errors().size(), 0u);
}

TEST_F(RenderTest, MissingPicturesLeaveATile) {
    run.allowError("missing.png");
    run.allowError("broken.png");
    Files::get().writeText("broken.png", "no picture");
    for (const char* file : {"missing.png", "broken.png"}) {
        // The cache itself gives null; it is the sprite that puts a tile in the picture's place.
        EXPECT_FALSE(TextureCache::get().add(file));
        EXPECT_EQ(Sprite::create(file)->getContentSize(), Size(16, 16));
    }
}

// Each request is answered once, in a later frame, also for pictures that are there already or can't be read.
TEST_F(RenderTest, LoadsPicturesBesideTheGame) {
    run.allowError("missing.png");
    run.allowError("broken.png");
    Files::get().writeBytes("red.png", encodePng(plain({255, 0, 0, 255})));
    Files::get().writeText("broken.png", "no picture");
    // The second round lets the clock run freely, so the scripted time is kept to be put back at
    // the end.
    const std::int64_t now = Clock::millis();
    for (const bool scripted : {true, false}) {
        if (!scripted) Clock::useWallTime();
        std::vector<std::string> answers;
        for (const char* file : {"red.png", "missing.png", "red.png", "broken.png"}) {
            // The list is captured by reference and has to outlive the requests, which is why the
            // wait below comes before the end of the round.
            TextureCache::get().addAsync(file, [&answers, file](Texture* texture) {
                EXPECT_EQ(texture, TextureCache::get().find(file));
                answers.push_back(file + std::string(texture ? "" : " is null"));
            });
        }
        // Nothing may be answered inside addAsync() itself.
        EXPECT_THAT(answers, ElementsAre());
        ASSERT_TRUE(waitPatiently([&] { return answers.size() >= 4; }, [this] { run.frame(); }));
        // A few more frames, in which a second answer to the same request would show up.
        run.frames(3);
        // Answers keep the order of the requests, though some files fail and one is asked for
        // twice.
        EXPECT_THAT(answers, ElementsAre("red.png", "missing.png is null", "red.png", "broken.png is null"));
        // Empties the cache so that the second round has to load again.
        TextureCache::get().purge();
    }
    Clock::script(now);
}

TEST_F(RenderTest, PicturesOutliveTheirCache) {
    auto& cache = TextureCache::get();
    Sprite* sprite = addSquare(scene, cache.add(plain({255, 0, 0, 255}), "red"), 50, 50);
    cache.add(plain({0, 0, 255, 255}), "blue");
    run.frame();
    // Red is held by the sprite and stays; blue is held by nobody else and goes.
    cache.purgeUnused();
    EXPECT_TRUE(cache.find("red"));
    EXPECT_FALSE(cache.find("blue"));
    cache.purge();
    EXPECT_FALSE(cache.find("red"));
    run.frame();
    EXPECT_EQ(at(run.picture(), 50, 50), ColorRgb::RED);
    // The sprite's reference is the last one: neither cache nor renderer keeps the texture.
    EXPECT_EQ(sprite->getTexture()->getReferenceCount(), 1u);
}

// Pictures that the game draws work at any moment: one in the other, between pictures of the screen, and in turn.
TEST_F(RenderTest, DrawsIntoPicturesAnywhere) {
    // The layer never joins the scene; visiting it sends it straight to the picture that is open
    // at the moment.
    const auto square = [&](const ColorRgb& color, float x) {
        auto* layer = ColorLayer::create(ColorRgba(color), 10, 10);
        layer->setPosition(x, 0);
        layer->visit();
    };
    RefPtr<RenderTexture> outer = RenderTexture::create(40, 10), inner = RenderTexture::create(10, 10);
    outer->begin();
    square(ColorRgb::RED, 0);
    // Opened while the outer picture is still open. After its end(), drawing must go on in the
    // outer one, as the green square shows.
    inner->beginWithClear(0, 0, 1, 1);
    inner->end();
    square(ColorRgb::GREEN, 10);
    // Uses the inner picture before any frame has passed, so its clearing to blue must be carried
    // out before this sprite is drawn.
    auto* copy = Sprite::createWithTexture(inner->getTexture());
    copy->setPosition(25, 5);
    copy->visit();
    outer->end();
    run.frames(3);
    outer->begin();  // what was drawn stays
    square(ColorRgb::YELLOW, 30);
    outer->end();

    outer->setPosition(100, 100);
    scene->addChild(outer);
    const Image picture = run.picture();
    const ColorRgb expected[] = {ColorRgb::RED, ColorRgb::GREEN, ColorRgb::BLUE, ColorRgb::YELLOW};
    // The picture is 40 wide around x = 100, so it starts at 80 and the middles of its four fields
    // are at 85, 95, 105 and 115.
    for (int i = 0; i < 4; ++i) EXPECT_EQ(at(picture, 85 + 10 * float(i), 100), expected[i]) << i;

    ASSERT_TRUE(outer->saveToFile("saved.png"));
    const Image saved = decodePng(Files::get().readBytes("saved.png"));
    EXPECT_EQ(saved.width, 80);
    EXPECT_EQ(saved.pixels[0], 255);
    // The blue part of pixel 50 in the first row. That is 25 units from the left, inside the blue
    // field from 20 to 30.
    EXPECT_EQ(saved.pixels[4 * 50 + 2], 255);
}

// A graphics card keeps eight clips apart. What lies deeper shows, but its stencils never do.
TEST_F(RenderTest, ClipsBeyondTheDeepestCutNothing) {
    run.allowError("beginStencil");
    Node* parent = scene;
    for (int i = 0; i < 10; ++i) {
        // Each clip is one unit narrower than its parent: the first 100 wide, the eighth 93, the
        // tenth 91.
        auto* clip = ClippingNode::create(ColorLayer::create({255, 255, 255, 255}, 100 - float(i), 100));
        parent->addChild(clip);
        parent = clip;
    }
    addSquare(parent, Texture::create(plain({255, 0, 0, 255}, 400)), 50, 50);
    const Image picture = run.picture();
    EXPECT_EQ(at(picture, 50, 50), ColorRgb::RED);
    // The ninth and tenth clip would have cut this off, but they have no effect.
    EXPECT_EQ(at(picture, 92, 50), ColorRgb::RED);
    // Beyond the eighth clip's edge at 93, which still cuts.
    EXPECT_EQ(at(picture, 94, 50), ColorRgb::BLACK);
    parent->removeAllChildren();
    // Without content there is nothing to see, which proves that no stencil was painted as a
    // picture, not even those too deep.
    EXPECT_EQ(at(run.picture(), 50, 50), ColorRgb::BLACK);
}

TEST_F(RenderTest, TakesAPartOfTheScreen) {
    addSquare(scene, Texture::create(plain({0, 0, 128, 128}, 32)), 200, 300);
    RefPtr<RenderTexture> part = RenderTexture::create(20, 20);
    // The picture shows x from 190 to 210 and y from 290 to 310, with the square of 16 units in
    // its middle.
    part->setOrigin({190, 290});
    part->beginWithClear(0, 0, 0, 0);
    // Draws the whole scene into the open picture, outside of the normal frame.
    scene->visit();
    part->end();
    // With false the file is written without transparency: alpha becomes 255 and the colours stay
    // as they were.
    ASSERT_TRUE(part->saveToFile("part.png", false));
    const Image saved = decodePng(Files::get().readBytes("part.png"));
    const auto pixel = [&](std::size_t x, std::size_t y) {
        // The picture is 20 units wide, which makes 40 pixels to a row.
        const auto* p = saved.pixels.data() + 4 * (40 * y + x);
        return ColorRgba(p[0], p[1], p[2], p[3]);
    };
    EXPECT_EQ(pixel(20, 20), ColorRgba(0, 0, 128, 255));
    // Half a unit from the left edge, where the square doesn't reach.
    EXPECT_EQ(pixel(1, 20), ColorRgba(0, 0, 0, 255));
}

TEST_F(RenderTest, NodesMayBringTheirOwnProgram) {
    Texture* white = Texture::create(plain({255, 255, 255, 255}));
    RefPtr<ShaderProgram> program = ShaderProgram::createFromText(ShaderProgram::standardVertexText(), R"(
        precision mediump float;
        varying vec4 v_color;
        uniform vec3 u_tint;
        uniform float u_share;
        void main() { gl_FragColor = vec4(u_tint * u_share, 1.0) * v_color; })");
    for (int i = 0; i < 2; ++i) {
        // Both sprites share the program and the texture but not the values, so they can't be
        // drawn with one set of them.
        auto* state = ProgramState::create(program);
        state->setUniform("u_tint", i == 0 ? Vec3(1, 0, 0) : Vec3(0, 1, 0));
        state->setUniform("u_share", 1.0f);
        // The program has no such uniform; setting it must do no harm and log nothing.
        state->setUniform("u_unknown", 1.0f);
        addSquare(scene, white, 10 + 20 * float(i), 10)->setProgramState(state);
    }
    // Drawn last and without a state: it must get the standard program back, not the green one.
    addSquare(scene, white, 50, 10);
    run.allowError("not a program for the graphics card");
    run.allowError("missing.vsh");
    // A program that can't be built or read is replaced by the standard one, so callers needn't
    // check for null.
    EXPECT_EQ(ShaderProgram::createFromText("void main() {", "nonsense"), ShaderProgram::standard());
    EXPECT_EQ(ShaderProgram::create("missing.vsh", "missing.vsh"), ShaderProgram::standard());

    const Image picture = run.picture();
    EXPECT_EQ(at(picture, 10, 10), ColorRgb::RED);
    EXPECT_EQ(at(picture, 30, 10), ColorRgb::GREEN);
    EXPECT_EQ(at(picture, 50, 10), ColorRgb::WHITE);
}

TEST_F(RenderTest, CustomDrawsTakeTheirTurn) {
    class Custom : public Node {
    public:
        std::vector<std::string>* log = nullptr;
        void draw(Renderer* renderer, const Mat4&, std::uint32_t) override {
            log->push_back("visited");
            // Only queued here; it runs when the renderer reaches its place in the order. It
            // captures the node, which therefore has to live until the frame is drawn.
            renderer->addCustom([this, renderer] {
                // What came before has been drawn by now.
                log->push_back(at(renderer->readScreen(), 10, 10) == ColorRgb::RED ? "over red" : "too early");
            });
        }
    };
    std::vector<std::string> log;
    Texture* red = Texture::create(plain({255, 0, 0, 255}));
    addSquare(scene, red, 10, 10);
    auto custom = RefPtr<Custom>::adopt(new Custom);
    custom->log = &log;
    scene->addChild(custom);
    // Lies over the red square but comes after the node, so the function must not see it yet.
    addSquare(scene, Texture::create(plain({0, 0, 255, 255})), 10, 10);

    run.frame();  // without a picture
    // A frame without a picture visits the nodes but doesn't run the queued function.
    EXPECT_THAT(log, ElementsAre("visited"));
    EXPECT_EQ(at(run.picture(), 10, 10), ColorRgb::BLUE);
    EXPECT_THAT(log, ElementsAre("visited", "visited", "over red"));
}

// A phone of another shape shows a part of the design; a camera's own picture holds all of it.
class TallScreen : public Stage {
protected:
    static Run::Settings tall() {
        Run::Settings settings;
        settings.width = 360;
        settings.height = 640;
        return settings;
    }
    TallScreen() : Stage(tall()) {}
};

TEST_F(TallScreen, ACamerasPictureFitsOverTheScreen) {
    const auto addLayer = [&](const ColorRgb& color, float x) {
        auto* layer = ColorLayer::create(ColorRgba(color), 20, 20);
        layer->setPosition(x, 100);
        scene->addChild(layer);
        return layer;
    };
    // The mask assigns both layers to the extra camera's picture. They stand near the left and
    // right edge to show any stretching.
    addLayer(ColorRgb::RED, 40)->setCameraMask(Camera::USER1);
    addLayer(ColorRgb::GREEN, 260)->setCameraMask(Camera::USER1);
    auto* camera = Camera::create();
    RefPtr<RenderTarget> target = RenderTarget::create(320, 480);
    camera->setTarget(target);
    scene->addChild(camera);
    auto* shown = Sprite::createWithTexture(target->getTexture());
    // The target's picture is upside down for a sprite, so it is turned over.
    shown->setFlippedY(true);
    // The target's 320 by 480 pixels count as 160 by 240 units. Doubled and centred at (160, 240),
    // they cover the design exactly, and each layer appears where it was placed.
    shown->setScale(2);
    shown->setPosition(160, 240);
    scene->addChild(shown);

    const Image picture = run.picture();
    EXPECT_EQ(at(picture, 50, 110), ColorRgb::RED);
    EXPECT_EQ(at(picture, 270, 110), ColorRgb::GREEN);
    // Just right of the red layer, which ends at 60; a picture stretched or moved sideways could
    // reach this far.
    EXPECT_EQ(at(picture, 70, 110), ColorRgb::BLACK);
}

}  // namespace
