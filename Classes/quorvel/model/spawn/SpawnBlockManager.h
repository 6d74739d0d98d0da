#pragma once

#include "muvex/model/core/vars/Generator.h"
#include "quorvel/model/board/BoardTypes.h"
#include "quorvel/model/board/block/SpawnBlocksIterator.h"

namespace quorvel {

class MainGameBoard;

// Puts loose blocks on the playing board: single ones somewhere near the edge, and shapes there or at exactly their
// cells. They glide in and are announced with ON_SPAWNED.
class SpawnBlockManager : public engine::Ref {
public:
    static SpawnBlockManager* create();  // with init(); the playing board must be there
    virtual bool init();

    virtual void setSpawnParameters(const engine::Size& boardSize, int inset, int depth);  // in cells
    virtual void setMaxSpawnCount(int count) {
        left_ = count;
    }  // how many more blocks spawn() and spawnShape() may make
    virtual int getMaxSpawnCount() const { return left_; }
    void setColor(BlockColor color) { color_ = color; }
    virtual BlockColor getColor() const { return color_; }
    void advance(int cells) { places_->advance(static_cast<float>(cells)); }

    // One block, near the edge and away from the moving set. Null when there is no room or none is left.
    Block* spawn();
    Block* trySpawn();
    Block* trySpawnAt(const engine::Vec2& cell, bool avoidSet);

    // A whole shape, or nothing and false. The new blocks are appended to `blocks`, joined and share the group tag.
    virtual bool spawnShape(BlockList& blocks, const Points& shape, int groupTag);
    virtual bool spawnShapeWithExactPositions(BlockList& blocks, const Points& shape, int groupTag);
    virtual bool trySpawnShape(BlockList& blocks, const Points& shape, bool avoidSet, bool randomPlace, int groupTag);

    virtual bool isCloseToBlocks(int x, int y) const;  // less than 3 cells from the moving set

private:
    float random();  // 0 to below 1

    muvex::AtomicRef<muvex::random::Generator*> generator_;
    BlockColor color_ = BlockColor::Green;
    int left_ = 0;
    muvex::AtomicRef<SpawnBlocksIterator*> places_;
};

}  // namespace quorvel
