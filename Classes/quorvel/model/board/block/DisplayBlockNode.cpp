/*
 * Draws a single block in one of two ways: as sprites in a batch, or baked into a render texture.
 * Either init() gives the joinable the functions that draw joints into that same batch or texture,
 * so setGridJoinable() has to be called before init(). Neither init() draws the block itself;
 * resetDisplay() does, and it wipes the joints together with the old body.
 */
#include "quorvel/model/board/block/DisplayBlockNode.h"

#include "common/joinable/SpriteJoints.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/model/board/block/Block.h"

namespace quorvel {

using engine::RenderTexture;
using muvex::nodehelper;
using muvex::spritehelper;

// --- SpriteBatchDisplayBlockNode ---

SpriteBatchDisplayBlockNode* SpriteBatchDisplayBlockNode::create(bool use64Art) {
    return engine::autoreleased(new SpriteBatchDisplayBlockNode(use64Art));
}

bool SpriteBatchDisplayBlockNode::init() {
    if (!Node::init()) return false;
    nodehelper::set(this)->size(Block::size)->cascadeCandO(false)->anchor({0.5f, 0.5f})->scale(SCALE);
    batch_ = engine::SpriteBatch::create("spritesheets/block0.png", 29);
    nodehelper::set(batch_)->size(Block::size)->cascadeCandO(false)->add(this)->center(this);
    joinable_->setCreationFunction(GridJoinable::getCreateCornerJointFunction(batch_, use64Art_),
                                   GridJoinable::getCreateSideJointFunction(batch_, use64Art_));
    return true;
}

void SpriteBatchDisplayBlockNode::resetDisplay() {
    batch_->removeAllChildren();
    common::addBlockBody(batch_, GridJoinable::getStyle(use64Art_));
}

// --- RenderTextureDisplayBlockNode ---

RenderTextureDisplayBlockNode* RenderTextureDisplayBlockNode::create() {
    return engine::autoreleased(new RenderTextureDisplayBlockNode);
}

bool RenderTextureDisplayBlockNode::init() {
    if (!Node::init()) return false;
    nodehelper::set(this)->size(Block::size)->cascadeOpacity(false);
    // Has to exist before the two steps below: setColor() passes the colour on to its sprite, and
    // the joint functions draw into it.
    texture_ = createRenderTexture();
    // Looks idle but isn't: a colour set before init() reached this node alone, as there was no
    // texture yet, and is now handed on to the sprite.
    setColor(getColor());
    joinable_->setCreationFunction(GridJoinable::getCreateCornerJointFunction(texture_),
                                   GridJoinable::getCreateSideJointFunction(texture_));
    return true;
}

RenderTexture* RenderTextureDisplayBlockNode::createRenderTexture() {
    auto* texture = RenderTexture::create(Block::size, Block::size);
    nodehelper::set(texture)->cascadeCandO(false);
    nodehelper::set(texture->getSprite())->cascadeOpacity(false);
    return texture;
}

void RenderTextureDisplayBlockNode::setColor(const engine::ColorRgb& color) {
    Node::setColor(color);
    // The texture goes on stage instead of this node, so its sprite needs the colour too.
    if (texture_) texture_->getSprite()->setColor(color);
}

void RenderTextureDisplayBlockNode::resetDisplay() { drawPlainBlock(texture_); }

void drawPlainBlock(RenderTexture* texture) {
    auto* block = spritehelper::newsprite("block_full_64.png")->getsprite();
    block->setPosition(engine::Vec2(block->getContentSize()) * 0.5f);
    // Clearing to full transparency removes the joints baked in earlier; what is visited before
    // end() lands in the texture, not on the screen.
    texture->beginWithClear(0, 0, 0, 0);
    block->visit();
    texture->end();
}

}  // namespace quorvel
