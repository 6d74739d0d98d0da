#pragma once

#include "quorvel/model/board/BoardTypes.h"

#include <set>

namespace quorvel {

// Puts blocks in the order in which they could be attached to a shape, side to side.
class ConnectedBlockSort {
public:
    ConnectedBlockSort() = delete;

    // Fills the empty `out` with the blocks of the pool that hang together with `start`, the nearest first. With
    // `check` all of them must.
    static void sort(const BlockList& start, const std::set<Block*>& pool, BlockList& out, bool check);
};

}  // namespace quorvel
