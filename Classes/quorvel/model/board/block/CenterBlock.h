#pragma once

#include "quorvel/model/board/block/Block.h"

namespace quorvel {

// The middle of the board, where nothing passes. It isn't drawn.
class CenterBlock : public Block {
public:
    static CenterBlock* create();

private:
    CenterBlock() : Block(BlockColor::White) {}
};

}  // namespace quorvel
