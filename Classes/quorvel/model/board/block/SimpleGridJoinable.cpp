/*
 * Bakes a plain block into a render texture and has its joints drawn into the same texture.
 * setGridPosition() must come before init(), which places the texture once; a cell set later
 * doesn't move it.
 */
#include "quorvel/model/board/block/SimpleGridJoinable.h"

#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/model/board/block/Block.h"
#include "quorvel/model/board/block/DisplayBlockNode.h"

namespace quorvel {

SimpleGridJoinable* SimpleGridJoinable::create() { return engine::autoreleased(new SimpleGridJoinable); }

bool SimpleGridJoinable::init() {
    texture_ = engine::RenderTexture::create(Block::size, Block::size);
    if (!texture_) return false;
    redraw(false);
    setCreationFunction(getCreateCornerJointFunction(texture_), getCreateSideJointFunction(texture_));
    muvex::nodehelper::set(texture_->getSprite())->cascadeOpacity(false);
    muvex::nodehelper::set(texture_)->size(Block::size)->cascadeCandO(false)->pos(Block::middleOf(cell_));
    return true;
}

// The flag is ignored: joints are wiped whatever it says.
void SimpleGridJoinable::redraw(bool) { drawPlainBlock(texture_); }

}  // namespace quorvel
