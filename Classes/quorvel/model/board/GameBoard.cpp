/*
 * Keeps the blocks of a board, both as a list and by the cell they hold, and answers what a block
 * set meets on its way. The two records are changed separately: a block may be listed without
 * holding a cell, so code that adds or removes one has to look after both. A set is tested against
 * the cells its blocks lie on, takes them with occupyBlocks and gives them up with unoccupyBlocks.
 * The flood searches share the blocks' visited flags. initBoard must run before the transitions
 * and mode changes, which use the grid it creates.
 */
#include "quorvel/model/board/GameBoard.h"

#include "muvex/utils/Assertion.h"
#include "muvex/utils/render/ActionUtils.h"
#include "quorvel/model/board/block/CenterBlock.h"
#include "quorvel/model/board/block/DisplayBlock.h"

#include <algorithm>
#include <array>

namespace quorvel {

using engine::Vec2;
using muvex::Assertion;

namespace {

constexpr std::array<std::array<int, 2>, 4> NEIGHBOURS = {{{1, 0}, {-1, 0}, {0, -1}, {0, 1}}};

}  // namespace

// For 20 by 20 cells this gives 8 rings and the centre (9, 9), the lower left of the four middle
// cells.
GameBoard::GameBoard(int width, int height)
    : width_(width),
      height_(height),
      ringCount_(width / 2 - 2),
      center_(cellAt(width / 2 - 1, height / 2 - 1)),
      math_(width, height) {}

GameBoard::~GameBoard() = default;

void GameBoard::initBoard() {
    createGrid();
    drawBarrierBlocks();
}

void GameBoard::createGrid() {
    Assertion::make(!grid_);
    grid_ = engine::autoreleased(new BoardGrid(width_, height_));
}

// The side columns start at row 1 and end one short of the top, because the two rows already hold
// the corners; otherwise each corner would get a second block. A board of 10 by 8 gets 20 + 12 =
// 32 blocks.
void GameBoard::drawBarrierBlocks() {
    for (int x = 0; x < width_; ++x) {
        addGrayBlockAt(x, 0);
        addGrayBlockAt(x, height_ - 1);
    }
    for (int y = 1; y < height_ - 1; ++y) {
        addGrayBlockAt(0, y);
        addGrayBlockAt(width_ - 1, y);
    }
}

void GameBoard::cleanupBoard() {
    if (grid_) grid_->cleanup();
}

void GameBoard::transitionGameIn() {
    Assertion::make(!transitionedIn_);
    // From here on addBlock passes false to addSelf, so blocks added later are treated differently
    // from those that fade in below.
    transitionedIn_ = true;
    grid_->transitionIn(0.5f);
    for (const auto& block : blocks_) {
        auto* display = dynamic_cast<DisplayBlock*>(block.get());
        if (display && display->hasParent()) display->fadeIn(0.25f);
    }
}

void GameBoard::transitionGameOut() {
    grid_->transitionOut(0.5f);
    // Spreads the starts over 0.2 seconds whatever the number of blocks: with 40 the pause is
    // 0.005 and the last begins at 0.195. All are gone by about 0.4 seconds, before the grid's 0.5
    // and the board's own removal after 1. With no blocks the value isn't used.
    const float pause = 0.2f / static_cast<float>(blocks_.size());
    for (std::size_t i = 0; i < blocks_.size(); ++i) {
        auto* display = dynamic_cast<DisplayBlock*>(blocks_[i]);
        if (display && display->hasParent()) {
            display->delayScaleOutAndRemove(pause * static_cast<float>(i), 0.2f, false);
        }
    }
    muvex::actionhelper::newaction()->sequence()->delay(1)->removeself()->end()->run(this);
}

// Modes nest: each push needs its own popMode, which brings back the mode before it. The grid's
// solving flag is worked out anew both times, so leaving an inner mode restores it for an outer
// Searching.
void GameBoard::pushMode(Mode mode) {
    modes_.push_back(mode_);
    mode_ = mode;
    grid_->setSolving(mode_ == Mode::Searching);
}

void GameBoard::popMode() {
    if (!Assertion::make(!modes_.empty())) return;
    mode_ = modes_.back();
    modes_.pop_back();
    grid_->setSolving(mode_ == Mode::Searching);
}

// --- Blocks ---

bool GameBoard::grayBlockAt(int x, int y) const {
    const Block* block = getBlockInRange(x, y);
    return block && block->isGray();
}

// Lists the block but gives it no cell; the callers do that with setBlockAt.
void GameBoard::addBlock(Block* block, bool addToView) {
    blocks_.pushBack(block);
    if (addToView) block->addSelf(this, !transitionedIn_);
}

// Returns null for a cell out of range, or for a taken one when the block is to be attached.
// Without `attach` the new block may share its cell with another and isn't found through the grid.
Block* GameBoard::createBlock(int x, int y, BlockColor color, bool attach) {
    if (!blockInRange(x, y) || (attach && getBlockAt(x, y))) return nullptr;

    auto* block =
        DisplayBlock::createWithSpriteSheet(color == BlockColor::None ? Block::GenerateRandomColor() : color, false);
    block->setGridPosition(cellAt(x, y));
    block->stop();
    block->updatePosition();
    if (attach) setBlockAt(x, y, block);
    addBlock(block, true);
    return block;
}

Block* GameBoard::addGrayBlockAt(int x, int y) {
    Block* block = Block::create(BlockColor::Gray);
    block->setGridPosition(cellAt(x, y));
    // Inert keeps the border out of getBlocksAround, which collects stopped blocks only.
    block->setState(BlockState::Inert);
    block->setVisitedFlag(true);
    setBlockAt(x, y, block);
    addBlock(block, false);
    return block;
}

Block* GameBoard::addSpikeBlockAt(int x, int y) {
    Block* block = Block::create(BlockColor::Red);
    block->setGridPosition(cellAt(x, y));
    block->stop();
    block->setType(BlockType::Spike);
    block->setVisitedFlag(true);
    setBlockAt(x, y, block);
    // Spikes go into their own list and not into blocks_, so the searches by id, position and
    // group tag pass them by, while lookups by cell find them.
    spikeBlocks_.pushBack(block);
    return block;
}

Block* GameBoard::addCenterBlockAt(int x, int y) {
    Block* block = CenterBlock::create();
    block->setGridPosition(cellAt(x, y));
    addBlock(block, true);
    setBlockAt(x, y, block);
    return block;
}

void GameBoard::attachBlock(Block* block) { setBlockAt(block->getColumn(), block->getRow(), block); }

void GameBoard::deattachBlock(Block* block) { setBlockAt(block->getColumn(), block->getRow(), nullptr); }

void GameBoard::removeBlock(Block* block) {
    // Holds the block until the end, since leaving its parent, the view and blocks_ may each drop
    // a reference.
    const engine::RefPtr<Block> alive(block);
    if (block->isCleared()) removeCleared(block);
    block->setState(BlockState::Inert);
    // A block may lie over a cell that another one holds. deattachBlock empties the cell without
    // looking, so without this test the other block would vanish from the grid.
    if (getBlockInRange(block->getGridPosition()) == block) deattachBlock(block);
    block->deparent();
    block->removeSelf();
    Assertion::make(blocks_.eraseObject(block));
}

void GameBoard::removePossibleBlock(Block* block) {
    if (block) removeBlock(block);
}

void GameBoard::removeExistingBlockInRange(Block* block) {
    if (blockInRange(block->getColumn(), block->getRow())) return removeBlock(block);
    // Out of range there is no cell to empty. The block becomes inert and leaves the view, but its
    // entry in blocks_ stays.
    if (block->isCleared()) unclearBlock(block);
    block->setState(BlockState::Inert);
    block->removeSelf();
}

void GameBoard::removeBlocks(const BlockList& blocks) {
    const BlockList all = blocks;  // it may be the list of a set that forgets them one by one
    for (Block* block : all) removeExistingBlockInRange(block);
}

Block* GameBoard::getBlockById(int id) const {
    auto found = std::find_if(blocks_.begin(), blocks_.end(), [&](auto& block) { return block->getId() == id; });
    return found == blocks_.end() ? nullptr : found->get();
}

// Searches the list rather than the grid, so it also finds blocks that hold no cell; of several in
// one place the first listed wins.
Block* GameBoard::getBlockByPos(float x, float y) const {
    auto found = std::find_if(blocks_.begin(), blocks_.end(),
                              [&](auto& block) { return block->getGridPosition() == Vec2(x, y); });
    return found == blocks_.end() ? nullptr : found->get();
}

// Adds to what the list already holds, without duplicates, so one list can gather several tags.
void GameBoard::getBlocksByGroupTag(int tag, BlockList& found) const {
    for (const auto& block : blocks_) {
        if (block->isGray() || block->getGroupTag() != tag) continue;
        if (!holds(found, block.get())) found.push_back(block);
    }
}

void GameBoard::clearBlockFlag() { Block::ClearFlag(blocks_); }

// --- The block set under way ---

BlockDirection GameBoard::getBlockSetDirection() const {
    return currentSet_ ? currentSet_->getDirection() : BlockDirection::NONE;
}

// Sums up the cells under the set where it is now, so the set has to be at the place in question
// already. It must not hold those cells itself, or it would meet its own blocks.
WayAhead GameBoard::look(const BlockSet* set) const {
    WayAhead way;
    for (const Block* own : set->getBlocks()) {
        const Block* block = getBlockInRange(own->getGridPosition());
        if (!block) continue;
        way.opaque |= block->isOpaque();
        (block->isGray() ? way.gray : way.nonGray) = true;
        switch (block->getType()) {
            case BlockType::Regular:
                way.regular = true;
                break;
            case BlockType::Held:
                way.held = true;
                break;
            case BlockType::Spike:
                way.spike = true;
                break;
        }
    }
    return way;
}

bool GameBoard::isBlockTypeInWay(const BlockSet* set, BlockType type) const {
    const WayAhead way = look(set);
    return type == BlockType::Regular ? way.regular : type == BlockType::Held ? way.held : way.spike;
}

// True as soon as one block is on the outermost line or past it: with a width of 20 and
// `horizontal`, column 0 or less, or 19 or more.
bool GameBoard::boundaryBlocksInWay(const BlockSet* set, bool horizontal) const {
    const int last = (horizontal ? width_ : height_) - 1;
    return std::any_of(set->getBlocks().begin(), set->getBlocks().end(), [&](const Block* block) {
        const int place = horizontal ? block->getColumn() : block->getRow();
        return place <= 0 || place >= last;
    });
}

bool GameBoard::nonGrayBlocksInWayBoundary(const BlockSet* set, bool horizontal) const {
    return boundaryBlocksInWay(set, horizontal) || nonGrayBlocksInWay(set);
}

BlockList GameBoard::getCollidingBlocks(const BlockSet* set) const {
    BlockList found;
    for (const Block* own : set->getBlocks()) {
        if (Block* block = getBlockInRange(own->getGridPosition())) found.push_back(block);
    }
    return found;
}

BlockList GameBoard::getHoveringBlocksInWay(const BlockSet* set, bool skipGray) const {
    BlockList found;
    getHoveringBlocksInWay(set, skipGray, found);
    return found;
}

// A single centre block empties the whole result, even what was found before it. An empty list
// therefore means either that nothing is in the way or that the centre is.
void GameBoard::getHoveringBlocksInWay(const BlockSet* set, bool skipGray, BlockList& found) const {
    found.clear();
    for (const Block* own : set->getBlocks()) {
        Block* block = getBlockInRange(own->getGridPosition());
        if (!block || (skipGray && block->isGray())) continue;
        if (block->isCenter()) return found.clear();
        found.push_back(block);
    }
}

bool GameBoard::blocksInRange(const BlockSet* set) const {
    return std::all_of(set->getBlocks().begin(), set->getBlocks().end(),
                       [&](const Block* block) { return blockInRange(block->getColumn(), block->getRow()); });
}

bool GameBoard::canOccupyBlocks(const BlockSet* set, bool allowOpaque) const {
    return std::all_of(set->getBlocks().begin(), set->getBlocks().end(), [&](const Block* own) {
        const int x = own->getColumn(), y = own->getRow();
        if (x < 2 || x > width_ - 2 || y < 2 || y > height_ - 2) return false;
        const Block* block = getBlockAt(x, y);
        // A block that isn't opaque is no obstacle, because occupyBlocks removes it.
        return !block || (!block->isCenterOrGray() && (allowOpaque || !block->isOpaque()));
    });
}

void GameBoard::occupyBlocks(BlockSet* set, bool allowOpaque) {
    // Works on a copy, as removing a block may change the set's own list.
    const BlockList all = set->getBlocks();
    for (Block* own : all) {
        const int x = own->getColumn(), y = own->getRow();
        if (!blockInRange(x, y)) continue;
        Block* block = getBlockAt(x, y);
        if (!block) {
            setBlockAt(x, y, own);
        } else if (block->isCenterOrGray()) {
            continue;
        } else if (block->isOpaque()) {
            Assertion::make(allowOpaque);
            // The block on the board wins and the set loses its own. The cell is left alone, since
            // removeBlock sees that another block holds it.
            removeBlock(own);
        } else {
            removeNonOpaqueBlock(block);
        }
    }
}

void GameBoard::unoccupyBlocks(BlockSet* set) {
    for (const Block* own : set->getBlocks()) {
        const int x = own->getColumn(), y = own->getRow();
        // Gray cells are skipped because occupyBlocks never gives them to a set; emptying them
        // would tear holes in the border.
        if (blockInRange(x, y) && !grayBlockAt(x, y)) setBlockAt(x, y, nullptr);
    }
}

bool GameBoard::currentBlockSetInValidPos() const { return !currentSet_ || !nonGrayBlocksInWay(currentSet_); }

bool GameBoard::checkIsCenterOrSide(const Block* block) { return block && block->isCenterOrGray(); }

bool GameBoard::checkIsCenter(const Block* block) { return block && block->isCenter(); }

// Extends the list by all stopped blocks that hang together with it, and returns false if any
// neighbour met on the way is barred; the collecting goes on regardless. The test is also called
// with null for an empty cell and must accept that. The flags stay set afterwards, and a block
// flagged beforehand is left out, so the caller has to clear them between searches.
bool GameBoard::getBlocksAround(BlockList& blocks, BlockTest isBarred) {
    bool free = true;
    for (Block* block : blocks) block->setVisitedFlag(true);
    for (std::size_t i = 0; i < blocks.size(); ++i) {
        for (const auto& [dx, dy] : NEIGHBOURS) {
            Block* next = getBlockInRange(blocks[i]->getColumn() + dx, blocks[i]->getRow() + dy);
            if (isBarred(next)) free = false;
            if (!next || next->getVisitedFlag() || !next->isStopped()) continue;
            next->setVisitedFlag(true);
            blocks.push_back(next);
        }
    }
    return free;
}

// Takes the list by value because the search uses it up. It ends once a neighbour is the centre or
// a cleared block; gray blocks stop it, but blocks needn't be stopped as in getBlocksAround.
bool GameBoard::blocksReachCenter(BlockList blocks) {
    bool reached = false;
    BlockList seen;
    for (Block* block : blocks) block->setVisitedFlag(true);
    while (!reached && !blocks.empty()) {
        const Block* block = blocks.back();
        seen.push_back(blocks.back());
        blocks.pop_back();
        for (const auto& [dx, dy] : NEIGHBOURS) {
            Block* next = getBlockInRange(block->getColumn() + dx, block->getRow() + dy);
            if (!next) continue;
            // Comes before the test of the flag, so that a centre or cleared block counts even if
            // it was flagged earlier.
            if (next->isCenter() || next->isCleared()) reached = true;
            if (next->getVisitedFlag() || next->isGray()) continue;
            next->setVisitedFlag(true);
            blocks.push_back(next);
        }
    }
    // The blocks already handled and those still waiting are together all that this search
    // flagged.
    Block::ClearFlag(seen);
    Block::ClearFlag(blocks);
    return reached;
}

void GameBoard::updateHoveringBlockSets() { Assertion::fail(); }

// --- What the moving set reports ---

void GameBoard::turnAround(BlockSet* set) {
    set->changeDirectionRight();
    set->changeDirectionRight();
}

void GameBoard::wallDetected(BlockSet* set, BlockDirection way, bool force) {
    // `force` replaces the look for a gray neighbour but not the setting: with wall bounce off
    // nothing turns.
    if (!wallBounceEnabled_ || !(force || set->isGrayBeside(way))) return;
    way == BlockDirection::RIGHT ? set->changeDirectionRight() : set->changeDirectionLeft();
}

void GameBoard::blockStopped(BlockSet* set) {
    // Sets other than the current one are ignored, so this has to arrive while the stopped set is
    // still current.
    if (set != currentSet_) return;
    for (Block* block : set->getBlocks()) addNonOpaqueRingBlockToEvaluate(block);
}

// --- Pace ---

void GameBoard::speedMove() {
    fallCountdown_ = 2;
    speedMove_ = true;
}

// Cuts off the fraction and stops at 2: from 10 the interval goes to 8, 6, 4, 3 and 2.
void GameBoard::speedUp() { fallInterval_ = std::max(2, static_cast<int>(fallInterval_ * 0.8f)); }

// Cuts off the fraction too, so 8 becomes 10; there is no upper limit.
void GameBoard::speedDown() { fallInterval_ = static_cast<int>(fallInterval_ * 1.3); }

}  // namespace quorvel
