#include "benchmarks/Benchmark.h"
#include "engine/actions/GroupActions.h"
#include "engine/actions/MoveActions.h"
#include "engine/app/Director.h"
#include "engine/app/Run.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Sprite.h"

#include <GLES2/gl2.h>

#include <cstdio>

using namespace engine;

namespace {

Texture* makeTexture() {
    Image image{32, 32, Bytes(32 * 32 * 4, 255)};
    return Texture::create(image);
}

std::vector<Sprite*> addSprites(Scene* scene, int count) {
    Texture* texture = makeTexture();
    std::vector<Sprite*> sprites;
    for (int i = 0; i < count; ++i) {
        Sprite* sprite = Sprite::createWithTexture(texture);
        sprite->setScale(0.25f);
        sprite->setPosition(float(i * 37 % 320), float(i * 59 % 480));
        scene->addChild(sprite);
        sprites.push_back(sprite);
    }
    return sprites;
}

// Every sprite is moved, turned and tinted in each frame, and all are drawn.
void drawSprites(int count) {
    Run run({.offscreen = true, .drawsAlways = true});
    auto sprites = addSprites(run.startEmpty(), count);
    int frame = 0;
    const double millis = Benchmark::millis(200, [&] {
        ++frame;
        for (int i = 0; i < count; ++i) {
            const int t = frame + i;
            sprites[i]->setPosition(float(t * 37 % 320), float(t * 59 % 480));
            sprites[i]->setRotation(float(t % 360));
            sprites[i]->setColor(ColorRgb(t & 255, i & 255, 200));
        }
        run.frame();
        glFinish();
    });
    std::printf("%d sprites: %.3f ms/frame, %d draw calls\n", count, millis, Renderer::get().getDrawCalls());
}

const Benchmark sprites("sprites", [] {
    for (int count : {1000, 5000, 20000}) drawSprites(count);
});

// Frames of one sheet in turn, shown at an eighth of their size. Each has a reduced copy of its own, so each takes a
// call; a sheet that has been changed isn't reduced and shows what that costs.
const Benchmark smallPictures("small-pictures", [] {
    constexpr int COUNT = 300;
    for (const bool smooth : {false, true}) {
        Run run({.offscreen = true, .drawsAlways = true});
        Scene* scene = run.startEmpty();
        Texture* sheet = Texture::create({1600, 400, Bytes(1600 * 400 * 4, 200)});
        if (!smooth) sheet->replacePart(0, 0, {1, 1, Bytes(4, 200)});
        for (int i = 0; i < COUNT; ++i) {
            Sprite* sprite = Sprite::createWithTexture(sheet, {float(i % 4 * 200), 0, 200, 200});
            sprite->setScale(0.125f);
            sprite->setPosition(float(i * 37 % 320), float(i * 59 % 480));
            scene->addChild(sprite);
        }
        const double millis = Benchmark::millis(200, [&] {
            run.frame();
            glFinish();
        });
        std::printf("%d small pictures, %s: %.3f ms/frame, %d draw calls\n", COUNT, smooth ? "smooth" : "jagged",
                    millis, Renderer::get().getDrawCalls());
    }
});

// Endless sequences of moves and turns. The first figure is the actions alone, the second a frame without a picture.
const Benchmark actions("actions", [] {
    constexpr int COUNT = 5000;
    Run run({.offscreen = true});
    for (Sprite* sprite : addSprites(run.startEmpty(), COUNT)) {
        sprite->runAction(RepeatForever::create(
            Sequence::create({MoveBy::create(0.5f, Vec2(20, 10)), RotateBy::create(0.3f, 90),
                              MoveBy::create(0.5f, Vec2(-20, -10)), RotateBy::create(0.3f, -90)})));
    }
    const double steps = Benchmark::millis(300, [] { Director::get().getScheduler()->update(1.0f / 60); });
    const double frames = Benchmark::millis(300, [&] { run.frame(); });
    std::printf("%d sprites with endless actions: %.3f ms/update, %.3f ms/frame without a picture\n", COUNT, steps,
                frames);
});

}  // namespace
