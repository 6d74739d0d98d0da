#pragma once

#include "quorvel/model/board/rings/RingBlocksIterator.h"

namespace quorvel {

// Walks over the blocks of a board the only way that there is: ring by ring.
class BlockIterator : public RingBlocksIterator {
public:
    using RingBlocksIterator::RingBlocksIterator;
};

}  // namespace quorvel
