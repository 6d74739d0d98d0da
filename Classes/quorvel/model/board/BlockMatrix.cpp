/*
 * Stores block pointers in one flat array, column after column, and looks them up by cell. Lookups
 * pass through entry(), which subtracts the origin and checks the bounds, while getAll and
 * rotateRight walk the array directly.
 */
#include "quorvel/model/board/BlockMatrix.h"

#include "muvex/utils/Assertion.h"
#include "quorvel/model/board/BoardMath.h"
#include "quorvel/model/board/block/Block.h"

#include <utility>

namespace quorvel {

BlockMatrix* BlockMatrix::createForSize(muvex::IntPoint size) {
    auto* matrix = engine::autoreleased(new BlockMatrix);
    matrix->width_ = std::max(size.x, 0);
    matrix->height_ = std::max(size.y, 0);
    // New entries start as null, and with a size of 0 no cell is inside.
    matrix->entries_.resize(matrix->width_ * matrix->height_);
    return matrix;
}

BlockMatrix* BlockMatrix::createForPoints(const BlockList& blocks, bool useOrigin) {
    if (blocks.empty()) return createForSize({0, 0});

    Points cells = cellsOf(blocks);
    // Moves the cells in place so that they count from the box's corner; the box keeps the old
    // corner for the origin.
    const engine::Rect box = BoardMath::normalizePoints(cells);

    auto* matrix = createForSize({static_cast<int>(box.size.width), static_cast<int>(box.size.height)});
    for (std::size_t i = 0; i < blocks.size(); ++i) {
        matrix->set(static_cast<int>(cells[i].x), static_cast<int>(cells[i].y), blocks[i]);
    }
    // Only after filling, because set() subtracts the origin and the cells are already relative.
    if (useOrigin) matrix->origin_.set(box.origin.x, box.origin.y);
    return matrix;
}

Block** BlockMatrix::entry(int x, int y) {
    x -= origin_.x;
    y -= origin_.y;
    if (x < 0 || y < 0 || x >= width_ || y >= height_) return nullptr;
    // With height 3, cell (2, 1) is entry 2 * 3 + 1 = 7.
    return &entries_[x * height_ + y];
}

Block* BlockMatrix::get(int x, int y) const {
    Block** found = const_cast<BlockMatrix*>(this)->entry(x, y);
    return found ? *found : nullptr;
}

Block* BlockMatrix::getAndSet(int x, int y, Block* block) {
    Block** found = entry(x, y);
    return found ? std::exchange(*found, block) : nullptr;
}

BlockList BlockMatrix::getAll() const {
    BlockList all;
    for (Block* block : entries_) {
        if (block) all.push_back(block);
    }
    return all;
}

// With width 2 and height 3, the block at (1, 0) moves from entry 3 to entry 1, which is (0, 1)
// once the sizes are swapped.
void BlockMatrix::rotateRight() {
    std::vector<Block*> turned(entries_.size());
    for (int x = 0; x < width_; ++x) {
        for (int y = 0; y < height_; ++y) {
            Block* block = entries_[x * height_ + y];
            turned[y * width_ + x] = block;
            if (!block) continue;
            // The blocks' own cells must count from (0, 0) like the matrix.
            muvex::Assertion::make(block->getColumn() == x && block->getRow() == y);
            block->setGridPosition({static_cast<float>(y), static_cast<float>(x)});
        }
    }
    entries_ = std::move(turned);
    std::swap(width_, height_);
}

}  // namespace quorvel
