/*
 * Builds block sets for the running board and keeps the latest; a colour generator, once given,
 * overrules the colour asked for.
 */
#include "quorvel/model/board/block/BlockBox.h"

#include "muvex/utils/Assertion.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/board/MainGameBoard.h"

namespace quorvel {

BlockBox* BlockBox::create() {
    auto* box = engine::autoreleased(new BlockBox);
    box->init();
    return box;
}

BlockSet* BlockBox::setNewBlockSet(const Points& shape, int placement, BlockColor color) {
    if (colorGenerator_) color = colorGenerator_();
    set_ = BlockSet::create(running::board(), shape, placement, color);
    return set_;
}

BlockSet* BlockBox::retrieveAndRestoreBlockSet(const Points& shape, int placement) {
    // None lets BlockSet pick a random colour, unless the generator decides.
    return setNewBlockSet(shape, placement, BlockColor::None);
}

void BlockBox::removeBlockSet(BlockSet* set) {
    // The set keeps its blocks; just their state changes.
    for (Block* block : set->getBlocks()) block->setState(BlockState::Inert);
}

void BlockBox::setColorGenerator(std::function<BlockColor()> generator) {
    colorGenerator_ = std::move(generator);
    // The set on hand is recoloured too, which calls the generator at once.
    if (set_) set_->setColor(colorGenerator_());
}

void BlockBox::generateNextBlockSet() { muvex::Assertion::fail(); }

void BlockBox::reset() { muvex::Assertion::fail(); }

}  // namespace quorvel
