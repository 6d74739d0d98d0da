/*
 * Gathers the blocks that get a bridge during a round of joins, so that finish() can refresh the
 * corner marks when all joins are known. Without refreshCorners the blocks are still gathered, but
 * their marks stay as they are.
 */
#include "shapes/joinable/SpriteBatchGridJoinableJoiningContext.h"

#include "muvex/utils/Assertion.h"

namespace shapes {

SpriteBatchGridJoinableJoiningContext* SpriteBatchGridJoinableJoiningContext::create(bool animated,
                                                                                     bool refreshCorners) {
    return engine::autoreleased(new SpriteBatchGridJoinableJoiningContext(animated, refreshCorners));
}

void SpriteBatchGridJoinableJoiningContext::add(GridJoinable* joinable) {
    auto* block = dynamic_cast<SpriteBatchGridJoinableNode*>(joinable);
    if (muvex::Assertion::make(block != nullptr) && !nodes_.contains(block)) nodes_.pushBack(block);
}

void SpriteBatchGridJoinableJoiningContext::finish() {
    if (!refreshCorners_) return;
    for (SpriteBatchGridJoinableNode* block : nodes_) block->refreshCornerSprites();
}

void joinAll(const std::vector<SpriteBatchGridJoinableNode*>& blocks) {
    auto* context = SpriteBatchGridJoinableJoiningContext::create(false);
    for (auto* a : blocks) {
        // Every pair comes up in both orders and each block also meets itself, which isJoinable()
        // turns down.
        for (auto* b : blocks) GridJoinable::tryJoin(a, b, context);
    }
    context->finish();
}

}  // namespace shapes
