/*
 * Builds a stencil out of one block image for each visible cell on a line, and clips the children
 * of the clipping node to it. init() must come first, as the other methods use the nodes it makes.
 * Stamps pile up from call to call, so clearStencilNodes() has to run before the lines of a new
 * frame are added.
 */
#include "quorvel/controller/input/BoardClipperNode.h"

#include "engine/app/Application.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/model/board/MainGameBoard.h"

namespace quorvel {

using engine::Vec2;

BoardClipperNode::~BoardClipperNode() {
    clearStencilNodes();
    if (clippingNode_) clippingNode_->removeFromParent();
}

bool BoardClipperNode::init() {
    line_ = engine::autoreleased(new BlockGridLineIterator);
    stencil_ = engine::Node::create();
    clippingNode_ = engine::ClippingNode::create(stencil_);
    clippingNode_->setAlphaThreshold(0.05f);
    return true;
}

void BoardClipperNode::setGameBoard(MainGameBoard* board) {
    // Leaving the old parent first lets the same node move from board to board.
    clippingNode_->removeFromParent();
    if (board) board->addChild(clippingNode_, -1);  // above the cells, below the blocks
}

void BoardClipperNode::addStencilNodesForLineOnBoard(const Vec2& from, const Vec2& to) {
    const auto* app = engine::Application::get();
    const bool tablet = app && app->isTablet();
    line_->setLine(from, to);
    while (line_->hasNext()) {
        const BlockGridCell* cell = line_->next();
        if (!cell || !cell->getSprite() || !cell->getSprite()->isVisible()) continue;
        auto* stamp = muvex::spritehelper::newsprite(tablet ? "block_full_128.png" : "block_full_64.png")->getsprite();
        // The 128 image at half scale covers the same 64 as the other image at full scale.
        muvex::nodehelper::set(stamp)
            ->scale(tablet ? 0.5f : 1)
            ->anchor({0, 0})
            ->pos(BoardGrid::convertFromGridCoord(cell->getPosition()))
            ->add(stencil_);
        stamps_.pushBack(stamp);
    }
}

void BoardClipperNode::clearStencilNodes() {
    for (const auto& stamp : stamps_) stamp->removeFromParent();
    stamps_.clear();
}

}  // namespace quorvel
