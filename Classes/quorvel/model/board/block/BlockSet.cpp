/*
 * Moves a set of blocks over the board one cell at a time and settles what happens when something
 * is in the way. A step is first taken as a Trial, the board is asked what the set now overlaps,
 * and then the step stays or is undone; the board hears of the outcome through its callbacks. A
 * new set may overlap the border until its first step onto free cells; from then on it picks up
 * loose blocks, turns at the border or stops. Falls need beginFall() before moveDown() or
 * moveUp(), whereas move() takes a step without one.
 */
#include "quorvel/model/board/block/BlockSet.h"

#include "engine/base/Containers.h"
#include "muvex/utils/Assertion.h"
#include "quorvel/model/board/GameBoard.h"
#include "quorvel/model/board/block/BlockGenerator.h"
#include "quorvel/model/board/block/BoardPlacementGenerator.h"
#include "quorvel/model/board/block/DisplayBlock.h"

#include <algorithm>
#include <cmath>

namespace quorvel {

using engine::Vec2;
using muvex::Assertion;

namespace {

// A bound for enter(), so that a set which never meets free cells doesn't loop for ever.
constexpr int ENTRY_STEPS = 101;

// In the set's own frame.
constexpr Vec2 LEFT(-1, 0), RIGHT(1, 0), DOWN(0, -1), UP(0, 1);

Vec2 stepFor(BlockDirection way) {
    if (way == BlockDirection::DOWN) return DOWN;
    Assertion::make(way == BlockDirection::UP);
    return UP;
}

// What ends the fall or the move of a set, when something does. Ordinary blocks count before special ones.
BlockType typeInWay(const WayAhead& way) {
    if (way.regular || !(way.held || way.spike)) return BlockType::Regular;
    return way.held ? BlockType::Held : BlockType::Spike;
}

// May be picked up.
bool isLoose(const Block* block) {
    // Leaves out the set's own blocks, which are Moving, besides border, held and spike blocks.
    return block->getState() != BlockState::Moving && !block->isGray() && block->getType() == BlockType::Regular;
}

}  // namespace

// A step that is taken to see what is there. It stays unless it is undone. Blocks aren't redrawn: on the screen they
// follow their cells smoothly.
class BlockSet::Trial {
public:
    // The rotated step is kept, so undo() takes back the same step even if the direction has
    // changed since. It shifts whatever the set holds at that time: undo before blocks are added,
    // or the new ones move too.
    Trial(BlockSet* set, const Vec2& step) : set_(set), by_(BoardMath::rotateTo(set->now_.direction, step)) { go(by_); }
    void undo() { go(-by_); }

private:
    void go(const Vec2& by) {
        set_->now_.pivot += by;
        for (Block* block : set_->blocks_) block->setGridPosition(block->getGridPosition() + by);
    }

    BlockSet* set_;
    Vec2 by_;
};

BlockSet* BlockSet::create(GameBoard* board, const Points& shape, int placement, BlockColor color) {
    auto* set = engine::autoreleased(new BlockSet(board));
    set->init(shape, color, placement);
    if (board->isPlaying()) DisplayBlock::joinBlocks(set->blocks_, set->blocks_, false);
    return set;
}

void BlockSet::init(Points shape, BlockColor color, int placement) {
    BlockGenerator::generateFromPoints(this, shape, color == BlockColor::None ? Block::GenerateRandomColor() : color);
    const auto* entry = BoardPlacementGenerator::create(shape, placement, board_->getWidth(), ENTRY_MARGIN);
    now_.direction = entry->getDirection();
    now_.pivot = entry->getPos();
    now_.size = entry->getSize();
    placement_ = placement;
    for (std::size_t i = 0; i < blocks_.size(); ++i) {
        // Matched by index: the entry has to list its points in the order of the shape, from which
        // the blocks were made.
        blocks_[i]->setGridPosition(entry->getPoints()[i]);
        blocks_[i]->updatePosition();
    }
}

bool BlockSet::isHorizontal() const { return BoardMath::isHorizontal(now_.direction); }

// --- Falling ---

bool BlockSet::enter() {
    // A step that still overlaps the border ends the fall but keeps the new cell, so the next
    // round begins a fall anew. If the third step is the first onto free cells, two rounds leave
    // fallSteps at 0 and the third makes it 1, which ends the loop.
    for (int i = 0; i < ENTRY_STEPS && now_.fallSteps == 0; ++i) {
        if (!now_.falling) beginFall();
        moveDown(true);
    }
    // The step that succeeds leaves the fall on, and beginFall() asserts that none is.
    endFall();
    // One that overlaps a side wall finds its first free cells beyond the board.
    return now_.fallSteps > 0 && board_->blocksInRange(this);
}

// fallCount_ counts the steps of this fall alone; now_.fallSteps goes on across falls and counts
// the steps of move() too.
void BlockSet::beginFall() {
    Assertion::make(!now_.falling);
    now_.falling = true;
    fallCount_ = 0;
}

bool BlockSet::canFall(BlockDirection way) {
    Trial trial(this, stepFor(way));
    const WayAhead ahead = board_->look(this);
    // Refused only when it would run into something while it still overlaps the border, with nothing to pick up.
    bool can = !ahead.opaque || !ahead.regular || !ahead.gray;
    if (!can) {
        const BlockList loose = board_->getHoveringBlocksInWay(this, true);
        can = std::any_of(loose.begin(), loose.end(), isLoose);
    }
    trial.undo();
    return can;
}

bool BlockSet::moveDown(bool pickUp) { return !isStopped() && moveFall(BlockDirection::DOWN, pickUp); }

bool BlockSet::moveUp(bool pickUp) { return !isStopped() && moveFall(BlockDirection::UP, pickUp); }

// One step of a fall that beginFall() has started. True means that the fall goes on, by a step or
// by a pick-up in place. False means that it is over, though the set needn't have stopped: it may
// still be coming in or have met the border.
bool BlockSet::moveFall(BlockDirection way, bool pickUp) {
    // Keeps the set alive until the method returns, even if a callback of the board lets go of it.
    const engine::RefPtr<BlockSet> alive(this);
    Assertion::make(now_.falling);
    Trial trial(this, stepFor(way));
    const WayAhead ahead = board_->look(this);
    if (!ahead.opaque) {
        now_.outOfGrayZone = true;
        ++now_.fallSteps;
        ++fallCount_;
        board_->movedDown();
        return true;
    }

    const BlockType type = typeInWay(ahead);
    if (type != BlockType::Regular) {
        now_.falling = false;
        // Looked up before the undo, while the set still overlaps what it hit.
        const BlockList hit = board_->isPlaying() ? getOverlappingBlockOfType(type) : BlockList();
        if (type == BlockType::Held) trial.undo();  // on a spike it stays
        if (board_->isPlaying()) board_->nonRegularBlockCollisionDetected(this, way, type, hit);
        stop();
        return false;
    }
    if (!pickUp) {
        now_.falling = false;
        trial.undo();
        stop();
        return false;
    }
    if (!now_.outOfGrayZone) {
        // Still coming in: it goes on over the border until a step lands on free cells.
        now_.falling = false;
        return false;
    }

    board_->getHoveringBlocksInWay(this, true, loose_);
    // Loose blocks join from where they lie, with the set back on its last cell; the next step
    // tries the larger set.
    trial.undo();
    if (!loose_.empty() && addBlocksAround(loose_)) {
        board_->pickedUpHoveringBlock();
        return true;
    }
    now_.falling = false;
    // With nothing loose and no border ahead the set is done; otherwise it stays in play and
    // merely ends this fall.
    if (loose_.empty() && !ahead.gray) {
        stop();
        return false;
    }
    // Without a step in this fall there is no turn, so a drop begun right at the border leaves the
    // direction alone.
    if (fallCount_ >= 1) board_->turnAround(this);
    board_->stopSpeedMove();
    return false;
}

// --- Moving sideways ---

bool BlockSet::moveLeft(bool pickUp) { return moveSideways(BlockDirection::LEFT, pickUp); }

bool BlockSet::moveRight(bool pickUp) { return moveSideways(BlockDirection::RIGHT, pickUp); }

// The way is in the set's own frame, and anything but RIGHT goes left. True doesn't stand for a
// step alone: a turn, a pick-up or loose blocks in the way give it as well.
bool BlockSet::moveSideways(BlockDirection way, bool pickUp) {
    if (isStopped()) return false;

    const engine::RefPtr<BlockSet> alive(this);
    const BlockSetParameters before = now_;
    Trial trial(this, way == BlockDirection::RIGHT ? RIGHT : LEFT);
    const WayAhead ahead = board_->look(this);
    const bool atEdge = board_->boundaryBlocksInWay(this, isHorizontal());

    // While coming in, a set may slide along over the border as long as it overlaps nothing else
    // and isn't at the edge.
    if (!ahead.opaque || !(now_.outOfGrayZone || atEdge || ahead.nonGray)) {
        way == BlockDirection::RIGHT ? board_->movedRight() : board_->movedLeft();
    } else if (!ahead.regular && (ahead.spike || ahead.held)) {
        const BlockType type = ahead.spike ? BlockType::Spike : BlockType::Held;
        const BlockList hit = board_->isPlaying() ? getOverlappingBlockOfType(type) : BlockList();
        if (type == BlockType::Held) trial.undo();  // on a spike it stays
        if (board_->isPlaying()) board_->nonRegularBlockCollisionDetected(this, way, type, hit);
        return false;
    } else if (!now_.outOfGrayZone) {
        trial.undo();
    } else {
        board_->getHoveringBlocksInWay(this, true, loose_);
        trial.undo();
        if (!loose_.empty() && pickUp && addBlocksAround(loose_)) {
            board_->pickedUpHoveringBlock();
            return true;
        }
        // True although nothing has moved: blocks other than the border are in the way, for
        // instance with pickUp off.
        if (!loose_.empty() && !ahead.gray) return true;
        board_->wallDetected(this, way, false);
    }

    // At the edge, a set that is still coming in goes one step ahead and tries sideways again from
    // there, provided that it is then clear of the edge.
    if (!now_.outOfGrayZone && atEdge) {
        move();
        const bool stuck = now_ == before;  // before a spike
        if (!stuck && !board_->boundaryBlocksInWay(this, isHorizontal())) return moveSideways(way, true);
    }
    // The board may have turned it at the wall.
    return now_.pivot != before.pivot || now_.direction != before.direction;
}

// One step ahead outside a fall: now_.falling plays no part, and a pick-up takes whole lines of
// blocks through addHoveringBlocks().
void BlockSet::move() {
    if (isStopped()) return;

    Trial trial(this, DOWN);
    const WayAhead ahead = board_->look(this);
    if (!ahead.opaque || (!now_.outOfGrayZone && !ahead.nonGray)) {
        if (!ahead.opaque) now_.outOfGrayZone = true;
        ++now_.fallSteps;
        board_->movedDown();
        return;
    }

    BlockList loose = board_->getHoveringBlocksInWay(this, true);
    trial.undo();
    if (now_.outOfGrayZone) {
        if (!loose.empty()) {
            addHoveringBlocks(&loose);
            board_->pickedUpHoveringBlock();
        } else if (ahead.gray) {
            board_->turnAround(this);
        } else {
            stop();
        }
        return;
    }

    // What blocks the way in is taken along, with all that it touches.
    BlockList group = blocks_;
    const bool free = board_->getBlocksAround(group, GameBoard::checkIsCenter);
    // Before the branch, so that the marks are gone on a lost game as well.
    Block::ClearFlag(group);
    if (!free) {
        board_->gameOver();
        stop();
        return;
    }
    std::erase_if(group, [](const Block* block) { return block->getState() == BlockState::Moving; });  // its own
    // Nothing new to take: without this return the call at the end would repeat itself for ever.
    if (group.empty()) return;
    for (Block* block : group) block->isCleared() ? board_->removeBlock(block) : take(block);
    now_.pivot = generateCenterPoint();
    move();
}

// The direction is cleared before the board hears of it, so that blockStopped() already sees a set
// without one.
void BlockSet::stop() {
    now_.direction = BlockDirection::NONE;
    board_->blockStopped(this);
}

// Turns the heading alone; the blocks keep their cells. The board is told of it as of a step to
// the right.
void BlockSet::changeDirectionRight() {
    now_.direction = BoardMath::turnClockwise(now_.direction);
    board_->movedRight();
}

void BlockSet::changeDirectionLeft() {
    now_.direction = BoardMath::turnCounterClockwise(now_.direction);
    board_->movedLeft();
}

void BlockSet::wallDetected(BlockDirection way, bool force) { board_->wallDetected(this, way, force); }

// --- What lies ahead ---

BlockList BlockSet::simulateMoveRightAndGetCollidingBlocks() {
    Trial trial(this, RIGHT);
    BlockList found = board_->getCollidingBlocks(this);
    trial.undo();
    return found;
}

BlockList BlockSet::simulateMoveLeftAndGetCollidingBlocks() {
    Trial trial(this, LEFT);
    BlockList found = board_->getCollidingBlocks(this);
    trial.undo();
    return found;
}

bool BlockSet::isGrayBeside(BlockDirection way) {
    Trial trial(this, way == BlockDirection::RIGHT ? RIGHT : LEFT);
    const bool gray = board_->grayBlocksInWay(this);
    trial.undo();
    return gray;
}

bool BlockSet::isBeside(bool (*test)(const Block*)) const {
    // The two sides lie across the way of the fall; what is ahead or behind doesn't count.
    const Vec2 side = BoardMath::rotateTo(now_.direction, RIGHT);
    const auto fits = [&](const Vec2& cell) {
        const Block* block = board_->getBlockInRange(cell);
        return block && test(block);
    };
    return std::any_of(blocks_.begin(), blocks_.end(), [&](const Block* block) {
        return fits(block->getGridPosition() + side) || fits(block->getGridPosition() - side);
    });
}

BlockList BlockSet::getOverlappingBlocksBelow() {
    Trial trial(this, DOWN);
    BlockList found = board_->getHoveringBlocksInWay(this, false);
    trial.undo();
    return found;
}

// Callers hold a Trial step while they ask, since the search goes by the cells that the set has
// now. A tagged block brings its whole group, whatever the types in it.
BlockList BlockSet::getOverlappingBlockOfType(BlockType type) {
    BlockList found;
    for (Block* block : board_->getHoveringBlocksInWay(this, true)) {
        if (block->getType() == type) getConnectedBlocks(block, found);
    }
    return found;
}

// --- Picking up ---

void BlockSet::getConnectedBlocks(Block* block, BlockList& connected) {
    // A tag of 0 stands for no group: such a block comes alone and is listed once.
    if (block->getGroupTag() > 0) return board_->getBlocksByGroupTag(block->getGroupTag(), connected);
    if (!holds(connected, block)) connected.push_back(block);
}

// Takes the loose ones among the found blocks and their groups. True just when the set has grown,
// which tells the caller whether it still has to deal with an obstacle.
bool BlockSet::addBlocksAround(const BlockList& found) {
    connected_.clear();
    for (Block* block : found) getConnectedBlocks(block, connected_);

    const std::size_t count = blocks_.size();
    for (Block* block : connected_) {
        // Also keeps a block that is listed twice from joining twice: take() has made it Moving by
        // then.
        if (!isLoose(block)) continue;
        if (board_->isPlaying()) DisplayBlock::joinBlock(block, blocks_, true);
        take(block);
    }
    Block::ClearFlag(found);
    if (blocks_.size() == count) return false;
    now_.pivot = generateCenterPoint();
    return true;
}

// Takes whatever it is given, without the isLoose() test of addBlocksAround(), along with the
// blocks lined up beyond it in the direction of the fall.
bool BlockSet::addHoveringBlocks(BlockList* found) {
    const Vec2 behind = BoardMath::rotateTo(now_.direction, DOWN);
    const BlockList nearest = *found;
    for (const Block* block : nearest) {
        Vec2 cell = block->getGridPosition() + behind;
        // With a step of (0, -1) and a nearest block on (5, 4), blocks on (5, 3) and (5, 2) come
        // along if (5, 1) is empty.
        while (Block* next = board_->getBlockInRange(cell)) {
            if (next->isGray()) break;
            if (std::find(found->begin(), found->end(), next) == found->end()) found->push_back(next);
            cell += behind;
        }
    }
    for (Block* block : *found) {
        take(block);
        block->setExpanded(true);
    }
    placePivot();
    return true;
}

// The old set has to let go first: deparent() clears the parent, which would wipe out
// setParentBlockSet() if it came later. The pivot isn't adjusted here; callers do that once all
// blocks are in.
void BlockSet::take(Block* block) {
    board_->deattachBlock(block);
    block->deparent();
    block->setState(BlockState::Moving);
    block->setParentBlockSet(this);
    blocks_.push_back(block);
}

// Into the middle. Where the middle lies between two cells, the next one wins if it has clearly more neighbours.
void BlockSet::placePivot() {
    // The span is one less than the cells it covers: a span of 3 gives a size of 4, the middle
    // falls on offset 1, and offset 2 is tried as well.
    const Vec2 span(BoardMath::getBox(blocks_).size);
    now_.size = span + Vec2(1, 1);

    const Vec2 middle = generateCenterPoint();
    now_.pivot = middle;
    int most = countBlocksAround(middle);
    const auto tryNext = [&](const Vec2& way) {
        const int around = countBlocksAround(middle + way);
        // The neighbour needs at least two more: against 1 around the middle, 2 isn't enough and 3
        // is.
        if (around <= most + 1) return;
        now_.pivot += way;
        most = around;
    };
    if (static_cast<int>(span.x) % 2) tryNext({1, 0});
    // Also measured from the middle, yet against the best count so far; if both win, the pivot
    // ends up diagonal to the middle.
    if (static_cast<int>(span.y) % 2) tryNext({0, 1});
}

// --- The blocks ---

BlockColor BlockSet::getBlockSetColor() const { return blocks_.empty() ? BlockColor::Red : blocks_[0]->getColor(); }

void BlockSet::setColor(BlockColor color) {
    for (Block* block : blocks_) block->setColor(color, false);
}

// Picks the block with the fewest steps along rows and columns to the pivot. The first listed wins
// a tie, and an empty set gives null.
Block* BlockSet::getCenterBlock() const {
    Block* center = nullptr;
    int nearest = 100;
    for (Block* block : blocks_) {
        const Vec2 away = block->getGridPosition() - now_.pivot;
        const int distance = static_cast<int>(std::abs(away.x) + std::abs(away.y));
        if (distance >= nearest) continue;
        center = block;
        nearest = distance;
    }
    return center;
}

bool BlockSet::containsBlock(const Block* block) const { return holds(blocks_, block); }

int BlockSet::countBlocksAround(const Vec2& cell) const {
    return static_cast<int>(std::count_if(blocks_.begin(), blocks_.end(), [&](const Block* block) {
        // True for cells that share an edge; diagonal neighbours have 2 and the cell itself 0.
        return (block->getGridPosition() - cell).lengthSquared() == 1;
    }));
}

bool BlockSet::isCloseTo(int x, int y) const {
    return std::any_of(blocks_.begin(), blocks_.end(), [=](const Block* block) {
        // At most two cells away both ways: a block on (5, 5) is close to (7, 3) but not to (8,
        // 5).
        return std::abs(block->getColumn() - x) < 3 && std::abs(block->getRow() - y) < 3;
    });
}

int BlockSet::getInitialPattern() const { return BlockGenerator::getTetrominoOf(pattern_); }

// The blocks keep their places around the pivot: from (4, 9) to (6, 9) each moves by 2 columns.
void BlockSet::setPosition(int x, int y) {
    const Vec2 position(static_cast<float>(x), static_cast<float>(y));
    const Vec2 by = position - now_.pivot;
    shiftTemporaryPosition(static_cast<int>(by.x), static_cast<int>(by.y));
    now_.pivot = position;
}

// The pivot stays behind, so a caller has to shift back or move it as setPosition() does.
void BlockSet::shiftTemporaryPosition(int dx, int dy) {
    const Vec2 by(static_cast<float>(dx), static_cast<float>(dy));
    for (Block* block : blocks_) block->setGridPosition(block->getGridPosition() + by);
}

// Neither pivot nor size follows; whoever adds blocks has to see to them.
Block* BlockSet::addNewBlock(int x, int y, BlockColor color, bool addToView, bool attach) {
    auto* block = DisplayBlock::createWithSpriteSheet(color, false);
    block->setGridPosition({static_cast<float>(x), static_cast<float>(y)});
    blocks_.push_back(block);
    block->setExpanded(true);
    board_->addBlock(block, addToView);
    block->updatePosition();
    if (attach) board_->attachBlock(block);
    block->setParentBlockSet(this);
    return block;
}

// Leaves the block's parent pointer, which Block::deparent() clears; a block that isn't in the set
// is ignored.
void BlockSet::removeBlock(Block* block) {
    auto found = std::find(blocks_.begin(), blocks_.end(), block);
    if (found != blocks_.end()) blocks_.erase(found);
}

void BlockSet::deparentBlocks() {
    // Block::deparent() would erase from the list that this loop walks, so the parent is cleared
    // directly. The set still lists its blocks afterwards.
    for (Block* block : blocks_) {
        block->setExpanded(false);
        block->setParentBlockSet(nullptr);
    }
}

void BlockSet::generateBlockPattern(BlockColor color) {
    BlockGenerator::generateSingle(this, color == BlockColor::None ? Block::GenerateRandomColor() : color);
}

}  // namespace quorvel
