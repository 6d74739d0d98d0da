/*
 * update() compares the current set with the snapshot in lastSet_ and redraws the hints only when
 * it differs: the old marks are cleared, then the arrows are placed, cells tinted and loose blocks
 * set hopping. tintedCells_ and calling_ record what was changed, so that clear() can undo just
 * that. init() must come before update(), which uses the snapshot and the arrows.
 */
#include "quorvel/view/effects/HorizontalMovementArrowFeedback.h"

#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/board/BlockMatrix.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/board/block/BlockSetState.h"
#include "quorvel/model/board/block/DisplayBlock.h"
#include "quorvel/model/modes/GameMode.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/Running.h"

#include <cmath>

namespace quorvel {

using engine::Vec2;
using muvex::actionhelper;
using muvex::nodehelper;

namespace {

constexpr float HIDDEN_SECONDS = 1;
constexpr float GAP = 10;  // between the set and an arrow
constexpr float HOP = 7;
constexpr int HOP_TAG = 7501;

engine::ColorRgb blankShade(int delta) {
    return muvex::colorhelper::from(Block::getColorRGB(BlockColor::Blank))->deltargb(delta)->get3B();
}

// The arrows are children of the scene, not of the board, so they don't turn with it. The picture
// points right at angle 0.
engine::Sprite* newArrow(float angle) {
    auto* arrow = muvex::spritehelper::newsprite("arrow.png")->getsprite();
    nodehelper::set(arrow)->zorder(3)->stw(8)->color(blankShade(40))->rot(angle);
    nodehelper::set(arrow)->add(running::scene());
    return arrow;
}

}  // namespace

HorizontalMovementArrowFeedback::HorizontalMovementArrowFeedback() = default;

HorizontalMovementArrowFeedback::~HorizontalMovementArrowFeedback() {
    clear();
    // The arrows are null if init() never ran.
    for (engine::Sprite* arrow : {down_.get(), left_.get(), right_.get()}) {
        if (arrow) arrow->removeFromParent();
    }
}

bool HorizontalMovementArrowFeedback::init() {
    lastSet_ = engine::autoreleased(new BlockSetState);
    line_ = engine::autoreleased(new BlockGridLineIterator);
    down_ = newArrow(90);
    left_ = newArrow(180);
    right_ = newArrow(0);
    const auto hide = [this](muvex::Event*) {
        // Another turn within that second starts the wait afresh.
        hiddenTime_ = HIDDEN_SECONDS;
        showArrows(false);
    };
    nodehelper::set(down_)->registerEventListener(QrvEvent::ON_BOARD_ROTATION_START, hide, true);
    return true;
}

void HorizontalMovementArrowFeedback::showArrows(bool shown) {
    for (engine::Sprite* arrow : {down_.get(), left_.get(), right_.get()}) arrow->setVisible(shown);
}

void HorizontalMovementArrowFeedback::setGameBoard(MainGameBoard* board) {
    // A board can be set only when there is none, so pass null before changing to another.
    muvex::Assertion::make(!board || !board_);
    board_ = board;
}

void HorizontalMovementArrowFeedback::update(float dt) {
    if (!board_) return;
    // This comes before the check for a changed set, or the arrows would stay hidden while the set
    // keeps still.
    if (hiddenTime_ > 0) {
        hiddenTime_ -= dt;
        if (hiddenTime_ <= 0) {
            hiddenTime_ = 0;
            showArrows(true);
        }
    }

    BlockSet* set = board_->getCurrentBlockSet();
    if (!set || lastSet_->equals(set)) return;
    // The snapshot is taken before the test for a stopped set, so a set that stops has its marks
    // cleared once and not on every frame.
    lastSet_->set(set);
    clear();
    if (set->isStopped()) return;

    Points cells = cellsOf(set->getBlocks());
    const engine::Rect box = BoardMath::normalizePoints(cells);
    placeArrows(set, box);
    tintLanes(set, box);
    tintWayDown(set);
    callFromBelow(set);
}

void HorizontalMovementArrowFeedback::placeArrows(const BlockSet* set, const engine::Rect& box) {
    const BlockDirection direction = set->getDirection();
    // Sizes and positions are worked out in cells first and turned into scene units with this. For
    // a box at (3, 5) of 3 by 2 cells, the middle is (3, 5) + (2, 1) / 2 = (4, 5.5) before it is
    // transformed for the direction.
    const float cell = std::abs(board_->getScaleX()) * Block::size;
    const Vec2 extent = BoardMath::rotateFrom(direction, Vec2(box.size));
    // Rotating can make a side negative, hence the absolute values.
    const Vec2 half = Vec2(std::abs(extent.x), std::abs(extent.y)) * (cell / 2);
    const Vec2 middle = board_->getMath().transformFrom(direction, box.origin + (Vec2(box.size) - Vec2(1, 1)) * 0.5f);
    const Vec2 corner = board_->getPosition() - Vec2(nodehelper::getscaledsize(board_)) * 0.5f;
    // A cell's index names its corner, so half a cell leads to its centre.
    const Vec2 base = corner + (middle + Vec2(0.5f, 0.5f)) * cell;
    down_->setPosition(base - Vec2(0, half.y + GAP));
    right_->setPosition(base + Vec2(half.x + GAP, 0));
    left_->setPosition(base - Vec2(half.x + GAP, 0));
}

// The rows or columns that the set crosses when it moves sideways.
void HorizontalMovementArrowFeedback::tintLanes(const BlockSet* set, const engine::Rect& box) {
    // The lines end one cell past the board, where the iterator gives null and tintLine() skips
    // it. The box's maximum is exclusive: from y 5 with height 2, rows 5 and 6 are tinted.
    const auto width = static_cast<float>(board_->getWidth()), height = static_cast<float>(board_->getHeight());
    if (set->isHorizontal()) {
        for (float y = box.getMinY(); y < box.getMaxY(); ++y) tintLine({0, y}, {width, y});
    } else {
        for (float x = box.getMinX(); x < box.getMaxX(); ++x) tintLine({x, 0}, {x, height});
    }
}

void HorizontalMovementArrowFeedback::tintWayDown(const BlockSet* set) {
    const Vec2 down = BoardMath::rotateTo(set->getDirection(), {0, -1});
    const auto* matrix = BlockMatrix::createForPoints(set->getBlocks(), true);
    for (const Block* block : set->getBlocks()) {
        const Vec2 from = block->getGridPosition(), next = from + down;
        // A block that has another of the set right below it is skipped. Of two at (4, 6) and (4,
        // 5), falling towards smaller y, only the one at (4, 5) tints its way.
        if (matrix->get(static_cast<int>(next.x), static_cast<int>(next.y))) continue;
        tintLine(from, from + down * static_cast<float>(board_->getWidth()));
    }
}

// A loose block right below the set looks as if it belonged to it. It hops away and back until the set
// drops onto it.
void HorizontalMovementArrowFeedback::callFromBelow(const BlockSet* set) {
    const Vec2 down = BoardMath::rotateTo(set->getDirection(), {0, -1});
    for (const Block* member : set->getBlocks()) {
        const Block* below = board_->getBlockInRange(member->getGridPosition() + down);
        // Only a regular block that is neither gray nor part of a set can call.
        if (!below || below->isGray() || below->getParentBlockSet() || below->getType() != BlockType::Regular) continue;
        for (const auto& loose : running::mode()->getSpawnedBlocks()) {
            auto* block = dynamic_cast<DisplayBlock*>(loose.get());
            // Blocks that share a group tag above 0 hop together, even if just one of them lies
            // below the set.
            const bool together =
                loose == below || (below->getGroupTag() > 0 && loose->getGroupTag() == below->getGroupTag());
            // Several members may lie above the same group; without this check a block would get
            // the hops twice.
            if (!block || !together || std::find(calling_.begin(), calling_.end(), block) != calling_.end()) continue;
            calling_.emplace_back(block);
            auto* hops = actionhelper::newaction()->forever()->sequence()->delay(0.6f);
            for (int i = 0; i < 2; ++i)
                hops->moveby(0.1f, down * HOP)->easesineout()->moveby(0.12f, down * -HOP)->easesinein();
            // Each hop goes 7 units out and 7 back, so the endless loop doesn't drift. The tag
            // lets clear() stop it alone.
            hops->end()->end()->tag(HOP_TAG)->run(block->getTopSprite());
        }
    }
}

void HorizontalMovementArrowFeedback::tintLine(const Vec2& from, const Vec2& to) {
    const engine::ColorRgb blank = blankShade(0), color = blankShade(-10);
    line_->setLine(from, to);
    while (line_->hasNext()) {
        const BlockGridCell* cell = line_->next();
        if (!cell || !cell->getSprite() || !cell->getSprite()->isVisible()) continue;
        engine::Sprite* sprite = cell->getSprite();
        // clear() gives every recorded cell the blank shade, so only cells that have it now may be
        // recorded.
        if (sprite->getColor() != blank) continue;  // darker already, or spikes
        tintedCells_.pushBack(sprite);
        sprite->setColor(color);
    }
}

void HorizontalMovementArrowFeedback::clear() {
    for (const auto& cell : tintedCells_) cell->setColor(blankShade(0));  // the theme may have changed meanwhile
    tintedCells_.clear();
    // The list is emptied before its blocks are touched.
    for (const auto& block : std::exchange(calling_, {})) {
        block->getTopSprite()->stopActionByTag(HOP_TAG);
        // A hop may have been cut off halfway, so a block that is still loose gets its position
        // anew. One that has joined a set is left alone.
        if (!block->getParentBlockSet()) block->updatePosition();
    }
}

}  // namespace quorvel
