/*
 * Adds up scattered numbers for the set, its cells and the loose blocks still lying. A sum doesn't
 * depend on the order in which blocks were picked up.
 */
#include "quorvel/model/solution/TrackedShape.h"

#include "quorvel/model/board/GameBoard.h"
#include "quorvel/model/solution/BoardSolutionContext.h"

#include <algorithm>

namespace quorvel {

namespace {

// Spreads small numbers over all bits, so that sums of them hardly ever meet.
std::uint64_t scatter(std::uint64_t n) {
    n += 0x9E3779B97F4A7C15;
    n = (n ^ (n >> 30)) * 0xBF58476D1CE4E5B9;
    n = (n ^ (n >> 27)) * 0x94D049BB133111EB;
    return n ^ (n >> 31);
}

}  // namespace

TrackedShape::TrackedShape(const BoardSolutionContext& context, const BoardSolutionBlockSet* set) {
    const auto& sets = context.getBlockSets();
    const auto order = std::find(sets.begin(), sets.end(), set) - sets.begin();
    fingerprint = scatter(static_cast<std::uint64_t>(order * 8 + static_cast<int>(set->getDirection()) + 1));
    const int height = context.getBoard()->getHeight();
    for (const Block* block : set->getBlocks()) {
        // The offsets keep cells apart from the small numbers above and the loose blocks below:
        // with height 20, column 3 and row 4 give 1064.
        fingerprint += scatter(static_cast<std::uint64_t>(1000 + block->getColumn() * height + block->getRow()));
    }
    const auto& loose = context.getLooseBlocks();
    for (std::size_t i = 0; i < loose.size(); ++i) {
        // Blocks that have been picked up are left out.
        if (loose[i]->isStopped()) fingerprint += scatter(1000000 + i);
    }
}

}  // namespace quorvel
