/*
 * Manages the cells of a board: their background sprites, the blocks in them, the search's marks
 * and the collectibles. Blocks sit in two flat arrays, and the solving flag picks the one that
 * setBlockAt writes, so it must be set correctly before the search moves its copies. Sprites come
 * from initCellSprites, and until it has run no cell can take a collectible. Fading the grid in
 * and out is left to an exchangeable transition.
 */
#include "quorvel/model/board/BoardGrid.h"

#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/ContentLoader.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/board/GameBoard.h"
#include "quorvel/model/solution/BoardSolutionBlockSet.h"

#include <cmath>

namespace quorvel {

using engine::Vec2;
using muvex::actionhelper;
using muvex::Assertion;
using muvex::EventDispatcher;
using muvex::nodehelper;

bool BoardCollectible::init(const Vec2& cell) {
    if (!muvex::ContentLoader::init(this, "boardCollecible.png")) return false;
    cell_ = cell;
    nodehelper::set(this)->stw(10);
    return true;
}

void BoardCollectible::removeSelfFromBlockGridCell(GameBoard* board) {
    BlockGridCell* cell = board->getBlockCellAt(cell_);
    // The cell may hold a newer mark by now, which must stay.
    if (cell && cell->getCollectible() == this) cell->removeCollectible();
}

BoardCollectible* BlockGridCell::getOrCreateCollectible(engine::Ref* owner) {
    return collectible_ ? collectible_.get() : createCollectible(owner);
}

BoardCollectible* BlockGridCell::createCollectible(engine::Ref* owner) {
    if (collectible_ || !sprite_) return nullptr;

    collectible_ = engine::autoreleased(new BoardCollectible);
    collectible_->init(position_);
    collectible_->setOwner(owner);
    // Starts at scale 0 so that the action below lets it grow to its width.
    nodehelper::set(collectible_)->add(sprite_)->scale(0)->center(sprite_);
    const float scale = nodehelper::getscaleforwidth(collectible_, BoardCollectible::WIDTH);
    actionhelper::newaction()->scaleto(0.25f, scale)->run(collectible_);

    EventDispatcher::dispatchEvent(QrvEvent::ON_BLOCK_COLLECTIBLE_ADDED, collectible_);
    return collectible_;
}

BoardCollectible* BlockGridCell::removeCollectible() {
    if (!collectible_) return nullptr;

    BoardCollectible* taken = collectible_;
    // The cell's reference goes away below, but the mark is still needed for the event and the
    // return value.
    engine::keepForFrame(taken);
    actionhelper::newaction()->sequence()->scaleto(0.25f, 0)->removeself()->end()->run(taken);
    taken->setOwner(nullptr);
    // Emptied before the event, so that a listener may put a new mark here at once.
    collectible_.reset();

    EventDispatcher::dispatchEvent(QrvEvent::ON_BLOCK_COLLECTIBLE_REMOVED, taken);
    return taken;
}

BoardGrid::BoardGrid(int width, int height)
    : width_(width),
      height_(height),
      blocks_(width * height),
      simulated_(width * height),
      cells_(std::make_unique<BlockGridCell[]>(width * height)),
      transition_(engine::autoreleased(new BoardGridSideTransition)) {
    for (int x = 0; x < width_; ++x) {
        for (int y = 0; y < height_; ++y) {
            cells_[index(x, y)].position_ = Vec2(static_cast<float>(x), static_cast<float>(y));
        }
    }
}

BoardGrid::~BoardGrid() = default;

void BoardGrid::initCellSprites(GameBoard* board) {
    constexpr float OVERLAP = 0.4f;  // units; between cells that only meet, the sky shines through
    Assertion::make(sprites_.empty());
    const engine::ColorRgb color = Block::getColorRGB(BlockColor::Blank);
    // The outermost ring is left out, so border cells keep a null sprite.
    for (int x = 1; x < width_ - 1; ++x) {
        for (int y = 1; y < height_ - 1; ++y) {
            BlockGridCell& cell = cells_[index(x, y)];
            cell.sprite_ = muvex::spritehelper::newsprite("block_full_128.png")->getsprite();
            nodehelper::set(cell.sprite_)
                ->scale(0.5f * (1 + 2 * OVERLAP / Block::size))
                ->color(color)
                ->anchor({0, 0})
                ->pos(convertFromGridCoord(cell.position_) - Vec2(OVERLAP, OVERLAP))
                ->zorder(-2)
                ->add(board);
            sprites_.pushBack(cell.sprite_);
        }
    }
}

void BoardGrid::setBlockAt(int x, int y, Block* block) {
    // A real block in the search's layer would be moved by it.
    if (solving_ && block && !Assertion::make(dynamic_cast<BoardSolutionBlock*>(block) != nullptr)) block = nullptr;
    Block*& slot = (solving_ ? simulated_ : blocks_)[index(x, y)];
    // A block cannot replace another one: the cell has to be emptied with null first. Setting the
    // same block again is fine.
    Assertion::make(!block || !slot || slot == block);
    slot = block;
}

BlockGridCell* BoardGrid::getBlockCellAt(int x, int y) { return isOnGrid(x, y) ? &cells_[index(x, y)] : nullptr; }

Vec2 BoardGrid::convertToGridCoord(const Vec2& point) {
    // Rounds down rather than towards zero, so a point just left of the grid gives column -1 and
    // not column 0.
    return {std::floor(point.x / Block::size), std::floor(point.y / Block::size)};
}

Vec2 BoardGrid::convertFromGridCoord(const Vec2& cell) { return cell * Block::size; }

BlockGridCell& BoardGrid::toMark(int x, int y) {
    BlockGridCell& cell = cells_[index(x, y)];
    // A cell is listed only while it has no marks yet, so it is there once however many directions
    // follow. This has to happen before the caller sets the bit.
    if (!cell.marks_) marked_.push_back(index(x, y));
    return cell;
}

void BoardGrid::clearFlags() {
    // Visits just the listed cells, so clearing after a short search is cheap even on a large
    // board.
    for (int i : marked_) cells_[i].clearFlags();
    marked_.clear();
}

void BoardGrid::transitionIn(float seconds) { transition_->transitionIn(this, seconds); }

void BoardGrid::transitionOut(float seconds) { transition_->transitionOut(this, seconds); }

}  // namespace quorvel
