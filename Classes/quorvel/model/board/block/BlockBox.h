#pragma once

#include "muvex/model/core/ScreenObject.h"
#include "quorvel/model/board/block/BlockSet.h"

namespace quorvel {

// Keeps the block set that comes next and makes a new one when it is taken.
class BlockBox : public muvex::ScreenObject {
public:
    static BlockBox* create();

    BlockSet* setNewBlockSet(const Points& shape, int placement, BlockColor color);
    BlockSet* retrieveAndRestoreBlockSet(const Points& shape, int placement);
    void setBlockSet(BlockSet* set) { set_ = set; }
    BlockSet* getBlockSet() const { return set_; }
    void removeBlockSet(BlockSet* set);  // its blocks take no further part in the game

    void setColorGenerator(std::function<BlockColor()> generator);  // decides on every set's colour from now on

    void setPlacedAtGenerator(std::function<int()> generator) { placedAtGenerator_ = std::move(generator); }

    // It neither turns its set nor has a queue; the last two are assertions.
    void setNewOrientation(int) {}
    void generatePrevBlockSet() {}
    void generateNextBlockSet();
    void reset();

private:
    std::function<int()> placedAtGenerator_;
    std::function<BlockColor()> colorGenerator_;
    engine::RefPtr<BlockSet> set_;
};

}  // namespace quorvel
