/*
 * Ten faint copies of one block picture each run a loop of their own. resetBlock() puts a block
 * just past the left edge with a random height, size and pace, moves it right, and is called again
 * by the last step of that move.
 */
#include "quorvel/view/effects/BackgroundBlocksEffect.h"

#include "engine/base/Random.h"
#include "engine/base/Ref.h"
#include "muvex/utils/ContentLoader.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/nodehelper.h"

namespace quorvel {

namespace {

constexpr int BLOCKS = 10;
constexpr int FAINT = 60;  // of 255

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
        // All blocks start at the left edge together and spread out only through their different
        // durations.
        resetBlock(block);
        addChild(block);
    }
    return true;
}

void BackgroundBlocksEffect::resetBlock(BackgroundBlock* block) {
    muvex::nodehelper::set(block)
        ->pos(muvex::nodehelper::visibler({-0.1f, engine::looseChance()}))
        ->scale(1 + 2 * engine::looseChance());
    muvex::actionhelper::newaction()
        ->sequence()
        ->moveby(1 + 2 * engine::looseChance(), {400, 0})
        ->func([this, block] { resetBlock(block); })
        ->end()
        ->run(block);
}

}  // namespace quorvel
