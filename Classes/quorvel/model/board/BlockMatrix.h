#pragma once

#include "engine/base/Ref.h"
#include "muvex/model/core/vars/IntPoint.h"
#include "quorvel/model/board/BoardTypes.h"

namespace quorvel {

// Blocks by column and row, in a box just large enough for them. It keeps no block alive.
class BlockMatrix : public engine::Ref {
public:
    static BlockMatrix* createForSize(muvex::IntPoint size);
    // With `useOrigin` blocks are asked for by their board cell, without it from (0, 0).
    static BlockMatrix* createForPoints(const BlockList& blocks, bool useOrigin);

    int getWidth() const { return width_; }
    int getHeight() const { return height_; }

    // Outside the box nothing is stored and null is found.
    void set(int x, int y, Block* block) { getAndSet(x, y, block); }
    Block* get(int x, int y) const;
    Block* getAndSet(int x, int y, Block* block);  // returns the old entry
    BlockList getAll() const;                      // column by column

    // Exchanges rows and columns, also in the blocks' own cells.
    void rotateRight();

private:
    Block** entry(int x, int y);

    int width_ = 0;
    int height_ = 0;
    muvex::IntPoint origin_;
    std::vector<Block*> entries_;
};

}  // namespace quorvel
