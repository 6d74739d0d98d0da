#include "quorvel/view/effects/QRVBackgroundEffect.h"

#include "engine/base/Random.h"
#include "engine/render/SpriteFrame.h"
#include "engine/scene/SpriteBatch.h"

namespace quorvel {

namespace {

constexpr int BIRDS = 6;

}  // namespace

bool QRVBackgroundEffect::init() {
    Sprite::init();
    engine::SpriteFrameCache::get().addSheet("intro/spritesheet.plist");
    int column = -1, first = 0;
    build(engine::SpriteBatch::create("intro/spritesheet.png"), [&](int tileColumn, int row) {
        if (column != tileColumn) {  // neighbouring columns begin with different birds
            column = tileColumn;
            const int next = engine::uniformInt(1, 8);
            first = next == first ? next + 2 : next;
        }
        const int bird = (first + row) % BIRDS + 1;
        return engine::Sprite::createWithSpriteFrameName("birds/bird" + std::to_string(bird) + ".png");
    });
    return true;
}

}  // namespace quorvel
