#include "quorvel/view/effects/BackgroundBlocksEffect.h"

#include "engine/base/Ref.h"
#include "muvex/utils/ContentLoader.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/nodehelper.h"

#include <cstdlib>

namespace quorvel {

namespace {

constexpr int BLOCKS = 10;
constexpr int FAINT = 60;  // of 255

float chance() { return static_cast<float>(std::rand()) / static_cast<float>(RAND_MAX); }

}  // namespace

bool BackgroundBlock::init() {
    setOpacity(FAINT);
    return muvex::ContentLoader::init(this, "block_full_64.png");
}

bool BackgroundBlocksEffect::init() {
    Sprite::init();
    for (int i = 0; i < BLOCKS; ++i) {
        auto* block = engine::autoreleased(new BackgroundBlock);
        block->init();
        resetBlock(block);
        addChild(block);
    }
    return true;
}

void BackgroundBlocksEffect::resetBlock(BackgroundBlock* block) {
    muvex::nodehelper::set(block)->pos(muvex::nodehelper::visibler({-0.1f, chance()}))->scale(1 + 2 * chance());
    muvex::actionhelper::newaction()
        ->sequence()
        ->moveby(1 + 2 * chance(), {400, 0})
        ->func([this, block] { resetBlock(block); })
        ->end()
        ->run(block);
}

}  // namespace quorvel
