/*
 * Builds a shape out of display blocks whose top sprites are children of this node. Cells come
 * first, then the sprites are placed by them, then the blocks are shaded and joined; the size is
 * measured from the placed sprites. A shape that grows later goes through the same steps, and the
 * node moves to make up for the growth.
 */
#include "quorvel/model/board/block/BlockShapeNode.h"

#include "muvex/utils/Assertion.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/model/board/BlockMatrix.h"
#include "quorvel/model/board/BoardMath.h"

#include <algorithm>

namespace quorvel {

using engine::Size;
using engine::Vec2;

BlockShapeNode* BlockShapeNode::create(const Points& points, BlockColor color, bool renderTexture, bool use64Art) {
    auto* node = engine::autoreleased(new BlockShapeNode);
    node->init(points, color, renderTexture, use64Art);
    return node;
}

bool BlockShapeNode::init(const Points& points, BlockColor color, bool renderTexture, bool use64Art) {
    if (!Node::init()) return false;
    renderTexture_ = renderTexture;
    use64Art_ = use64Art;

    Points cells = points;
    BoardMath::normalizePoints(cells);
    for (const Vec2& cell : cells) addBlock(cell, color);

    auto* matrix = BlockMatrix::createForPoints(blockList(), false);
    // A shape 3 wide and 1 high is turned, a square one isn't. This has to come before the sprites
    // are placed, as they follow the cells.
    if (matrix->getHeight() < matrix->getWidth()) matrix->rotateRight();
    for (const auto& block : blocks_) block->updatePosition();
    joinAll();

    muvex::nodehelper::set(this)->anchor({0.5f, 0.5f})->size(calculateSize());
    return true;
}

Points BlockShapeNode::getPoints() const { return cellsOf(blocks_); }

void BlockShapeNode::addPoint(const Vec2& point) {
    addBlock(point, blocks_.empty() ? BlockColor::Green : blocks_.front()->getColor());
}

void BlockShapeNode::addBlock(const Vec2& cell, BlockColor color) {
    auto* block = renderTexture_ ? DisplayBlock::createWithRenderTexture(color)
                                 : DisplayBlock::createWithSpriteSheet(color, use64Art_);
    block->setGridPosition(cell);
    blocks_.pushBack(block);
    addChild(block->getTopSprite());
}

void BlockShapeNode::addPoints(const Points& points) {
    const Size before = getContentSize();
    const Points old = getPoints();
    for (const Vec2& point : points) {
        muvex::Assertion::make(!holds(old, point));
        addPoint(point);
    }

    Vec2 shift;
    for (const auto& block : blocks_) {
        // How far the lowest cells lie below zero: a new point at (−2, 0) gives a shift of (2, 0).
        // It never goes below zero itself.
        shift = {std::max(shift.x, -block->getGridPosition().x), std::max(shift.y, -block->getGridPosition().y)};
    }
    for (const auto& block : blocks_) {
        block->setGridPosition(block->getGridPosition() + shift);
        block->updatePosition();
    }
    const Size after = calculateSize();
    if (after != before) {
        // The node is anchored in its middle. One more column on the left gives half a cell minus
        // a whole one, so the node moves half a cell left, and the old blocks, now one cell
        // further right within it, stay put.
        muvex::nodehelper::set(this)->size(after)->addpos(Vec2(after - before) * 0.5f - shift * Block::size);
    }
    joinAll();
}

Size BlockShapeNode::calculateSize() const {
    std::vector<Node*> sprites;
    for (const auto& block : blocks_) sprites.push_back(block->getTopSprite());
    const engine::Rect box = muvex::nodeshelper::set(sprites)->getboundingbox();
    // The gap before the sprites is added once more behind them, which keeps the shape centred: a
    // box from 5 to 45 gives 40 + 10 = 50.
    return box.size + Size(box.origin * 2);
}

BlockList BlockShapeNode::blockList() const { return {blocks_.begin(), blocks_.end()}; }

void BlockShapeNode::joinAll() {
    const BlockList all = blockList();
    for (const auto& block : blocks_) {
        for (Block* other : all) {
            // A block refuses itself, so the first goes by the second and the rest go by the
            // first. A lone block keeps its shade.
            if (block->trySetDarkened(other)) break;
        }
    }
    DisplayBlock::joinBlocks(all, all, false);
}

}  // namespace quorvel
