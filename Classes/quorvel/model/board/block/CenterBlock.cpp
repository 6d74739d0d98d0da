#include "quorvel/model/board/block/CenterBlock.h"

#include "muvex/model/core/vars/AtomicRef.h"

namespace quorvel {

CenterBlock* CenterBlock::create() { return muvex::autoreleased(new CenterBlock); }

}  // namespace quorvel
