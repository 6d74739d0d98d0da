/*
 * Creates the block autoreleased, so whoever needs it must retain it.
 */
#include "quorvel/model/board/block/CenterBlock.h"

namespace quorvel {

CenterBlock* CenterBlock::create() { return engine::autoreleased(new CenterBlock); }

}  // namespace quorvel
