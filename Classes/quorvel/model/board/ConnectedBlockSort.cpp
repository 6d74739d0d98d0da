/*
 * Floods outwards from the start blocks, breadth first, and lists the pool's blocks in the order
 * they are reached.
 */
#include "quorvel/model/board/ConnectedBlockSort.h"

#include "muvex/utils/Assertion.h"
#include "quorvel/model/board/BlockMatrix.h"
#include "quorvel/model/board/block/Block.h"

namespace quorvel {

void ConnectedBlockSort::sort(const BlockList& start, const std::set<Block*>& pool, BlockList& out, bool check) {
    muvex::Assertion::make(out.empty());
    BlockMatrix* waiting = BlockMatrix::createForPoints({pool.begin(), pool.end()}, true);
    // The start blocks leave the matrix so that they can't turn up in the output.
    for (const Block* block : start) waiting->set(block->getColumn(), block->getRow(), nullptr);

    BlockList reached = start;
    // The list grows during the loop, hence the index. Taking each block out of the matrix keeps
    // it from being listed twice.
    for (std::size_t i = 0; i < reached.size(); ++i) {
        for (const engine::Vec2& step : SIDES) {
            const engine::Vec2 cell = reached[i]->getGridPosition() + step;
            Block* next = waiting->getAndSet(static_cast<int>(cell.x), static_cast<int>(cell.y), nullptr);
            if (!next) continue;
            reached.push_back(next);
            out.push_back(next);
        }
    }
    if (check) muvex::Assertion::make(waiting->getAll().empty());
}

}  // namespace quorvel
