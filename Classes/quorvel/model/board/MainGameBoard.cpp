/*
 * Runs the board that the player sees: it takes moves from a control, passes them to the current
 * block set, and turns what the set reports back into counts, view effects and events.
 * generateNewBlockSet() brings in a set, update() lets the control act, and blockStopped() ends
 * the set's run. A drop is open from beginDrop() until endDrop(), and moves and drops share one
 * limit and one last counted position. The solution search uses the same board, so most reports
 * check isPlaying() first. initBoard() must come before the rest, as it creates the view and the
 * factory.
 */
#include "quorvel/model/board/MainGameBoard.h"

#include "engine/base/Dictionary.h"
#include "engine/base/Random.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/model/events/EventScheduler.h"
#include "muvex/utils/Assertion.h"
#include "quorvel/model/Display.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/board/BoardControl.h"
#include "quorvel/model/board/block/DisplayBlock.h"
#include "quorvel/model/modes/GameMode.h"
#include "quorvel/model/solution/BoardSolutionCalculator.h"
#include "quorvel/model/solution/BoardSolutionSummary.h"

#include <algorithm>

namespace quorvel {

using engine::uniformInt;
using engine::Vec2;
using muvex::Assertion;
using muvex::EventDispatcher;

MainGameBoard* MainGameBoard::create(int width, int height) {
    return engine::autoreleased(new MainGameBoard(width, height));
}

MainGameBoard::MainGameBoard(int width, int height) : GameBoard(width, height) {}

// The listeners capture this board, so none may outlive it, even if cleanupBoard() was not called.
MainGameBoard::~MainGameBoard() { EventDispatcher::deleteListeners(this); }

void MainGameBoard::initBoard() {
    view_ = running::display().createView(this);
    GameBoard::initBoard();
    factory_ = engine::autoreleased(new BlockSetFactory(this));

    // Calls endDrop() and not stopSpeedMove(): a drop cut off by the end of the level is neither
    // counted nor announced.
    EventDispatcher::registerListener(QrvEvent::ON_LEVEL_GAMEOVER, this, [this](muvex::Event*) { endDrop(); });
}

void MainGameBoard::transitionGameIn() {
    GameBoard::transitionGameIn();
    // With a control in place, a second call doesn't register another preview monitor.
    if (control_) return;
    setDefaultManualControl();

    using Calculator = BoardSolutionCalculator;
    previewMonitor_ = engine::IntObject::create(0);
    Calculator* calculator = running::solutions();
    // Holds the view and not the board. Without a solution, or without a shape in the first one,
    // the view is left as it is.
    auto showShape = [view = view_](std::vector<BoardSolutionSummary*>& solutions) {
        const BlockSetState* shape = solutions.empty() ? nullptr : solutions[0]->getShape();
        if (shape) view->showShapeOfSolution(shape->getPositions());
    };
    calculator->registerSolutionMonitor(Calculator::SolutionPrecision::FirstWithinMoveLimit, previewMonitor_, showShape,
                                        Calculator::RegistrationPolicy::Repeating, false);
    calculator->monitor(previewMonitor_, 0);
}

void MainGameBoard::transitionGameOut() {
    GameBoard::transitionGameOut();
    removeCharacter(0, 0.25f);
}

void MainGameBoard::cleanupBoard() {
    GameBoard::cleanupBoard();
    // From here on update(), moves and drops do nothing.
    updateEnabled_ = false;
    EventDispatcher::deleteListeners(this);
    if (view_) view_->stop();
}

void MainGameBoard::reset() { Assertion::fail(); }

void MainGameBoard::update() {
    if (!updateEnabled_ || !control_) return;
    // The control may replace itself through setControl() during its update; this reference keeps
    // it alive until the call returns.
    const engine::RefPtr<BoardControl> alive(control_);
    alive->update();
}

// --- The player's moves ---

bool MainGameBoard::canMoveSideways() {
    // verifyMovesConstraint() stands last because it can lose the level: it must be asked only
    // when the move is otherwise possible.
    return updateEnabled_ && isBoardEnabled() && getCurrentBlockSet() && verifyMovesConstraint();
}

void MainGameBoard::moveLeft() {
    if (!canMoveSideways()) return;
    // Nothing is counted here. That happens in movedSideways(), when the set reports the move.
    getCurrentBlockSet()->moveLeft(true);
    if (isPlaying()) EventDispatcher::dispatchEvent(QrvEvent::ON_BOARD_MOVE_BLOCK_LEFT);
}

void MainGameBoard::moveRight() {
    if (!canMoveSideways()) return;
    getCurrentBlockSet()->moveRight(true);
    if (isPlaying()) EventDispatcher::dispatchEvent(QrvEvent::ON_BOARD_MOVE_BLOCK_RIGHT);
}

bool MainGameBoard::canDrop() {
    const BlockSet* set = getCurrentBlockSet();
    // Unlike sideways moves, drops are closed to the search. inputEnabled_ turns true half a
    // second after a set has entered.
    return isPlaying() && updateEnabled_ && inputEnabled_ && set && !set->isStopped() && verifyMovesConstraint();
}

void MainGameBoard::dropDown() {
    if (!canDrop() || !beginDrop(BlockDirection::DOWN)) return;

    EventDispatcher::dispatchEvent(QrvEvent::ON_BOARD_DROP_BLOCK_DOWN);
}

void MainGameBoard::dropUp() {
    if (!canDrop()) return;
    beginDrop(BlockDirection::UP);
    EventDispatcher::dispatchEvent(QrvEvent::ON_BOARD_DROP_BLOCK_UP);
}

void MainGameBoard::makeMove(BlockSolver::AdvancedByAction action) {
    using enum BlockSolver::AdvancedByAction;
    // Picking up and turning are results of a sideways move, so they need no call of their own.
    // Going through the player's methods keeps the limit and the counts in force.
    switch (action) {
        case MoveLeft:
        case MoveLeftPickUp:
        case MoveLeftTurn:
            return moveLeft();
        case MoveRight:
        case MoveRightPickUp:
        case MoveRightTurn:
            return moveRight();
        case DropDown:
            return dropDown();
        case DropUp:
            return dropUp();
        case None:
            return;
    }
}

bool MainGameBoard::beginDrop(BlockDirection way) {
    BlockSet* set = getCurrentBlockSet();
    // Expects a current set, which canDrop() has checked. On false nothing has changed.
    if (set->isFalling() || !set->canFall(way)) return false;

    set->beginFall();
    (way == BlockDirection::DOWN ? droppingDown_ : droppingUp_) = true;
    speedMove();
    EventDispatcher::dispatchEvent(QrvEvent::ON_BLOCK_STARTEDSPEEDMOVE, set);
    return true;
}

void MainGameBoard::endDrop() {
    droppingDown_ = droppingUp_ = false;
    // The base version on purpose: the one of this class calls endDrop() and would never return.
    GameBoard::stopSpeedMove();
}

bool MainGameBoard::verifyMovesConstraint() {
    // A limit of 0 or less means none. With a limit of 10, 7 moves and 3 drops are still fine; the
    // level is lost on the next try.
    if (moveLimit_ <= 0 || moveCount_ + dropCount_ < moveLimit_) return true;
    running::display().loseLevel(GameOverReason::NoMoves);
    return false;
}

void MainGameBoard::setMoveCounts(int moves, int drops) {
    moveCount_ = moves;
    dropCount_ = drops;
    // The set's present place counts as settled, so the counts just set don't grow until it has
    // moved.
    if (const BlockSet* set = getCurrentBlockSet()) lastCountedPosition_ = set->getPivot();
}

// --- What the moving set reports. The search moves copies on this board: those turn at walls, and that is all ---

void MainGameBoard::movedDown() {
    if (!isPlaying()) return;
    running::display().tellMovedDown();
    movedDownOnce_ = true;
    checkHintBlocks();
    EventDispatcher::dispatchEvent(QrvEvent::ON_BLOCK_MOVED_DOWN);
}

void MainGameBoard::movedLeft() { movedSideways(); }

void MainGameBoard::movedRight() { movedSideways(); }

void MainGameBoard::movedSideways() {
    if (!isPlaying()) return;
    // After a first move down, a sideways move puts the next fall off to 60 frames, unless the
    // pace is that slow anyway.
    if (movedDownOnce_ && fallInterval_ <= 59) fallCountdown_ = 60;
    if (!isBlockSpeedFalling()) {
        // A set that turns round at the end of a drop comes here too, but that counts as the drop.
        countIfMoved(moveCount_);
        EventDispatcher::dispatchEvent(QrvEvent::ON_BLOCK_MOVED);
    }
    checkHintBlocks();
}

void MainGameBoard::countIfMoved(int& counter) {
    const BlockSet* set = getCurrentBlockSet();
    // Moves and drops share the last position, so one change of place is counted once. A pivot
    // still at (5, 9) costs nothing; at (4, 9) the counter goes up and that place is kept.
    if (!set || set->getPivot() == lastCountedPosition_) return;
    lastCountedPosition_ = set->getPivot();
    ++counter;
}

void MainGameBoard::speedMove() {
    fallCountdown_ = 1;
    speedMove_ = true;
}

void MainGameBoard::stopSpeedMove() {
    if (!isPlaying()) return;
    // Must be read before endDrop() clears the flags. A wall bounce may have ended the drop
    // already; a later call then finds no flag and counts nothing.
    const bool wasDropping = droppingDown_ || droppingUp_;
    endDrop();
    if (!wasDropping) return;
    countIfMoved(dropCount_);
    EventDispatcher::dispatchEvent(QrvEvent::ON_BLOCK_STOPPEDSPEEDMOVE, getCurrentBlockSet());
}

void MainGameBoard::checkHintBlocks() {
    const BlockSet* set = getCurrentBlockSet();
    if (!set) return;
    bool shown = false;
    for (const Block* block : set->getBlocks()) {
        BlockGridCell* cell = getBlockCellAt(block->getGridPosition());
        // removeCollectible() stands before `shown` so that every cell under the set is emptied,
        // even after the splash. Each removal has an even chance of one until it has been shown.
        if (!cell || !cell->removeCollectible() || shown || uniformInt(0, 1) != 0) continue;
        view_->showSplash(block->getGridPosition(), set->getBlockSetColor());
        shown = true;
    }
}

void MainGameBoard::wallDetected(BlockSet* set, BlockDirection way, bool force) {
    if (!isWallBounceEnabled()) return;
    // The base class goes first, so that the view turns to the direction the set has after the
    // bounce. The search gets this part too, but none of the rest.
    GameBoard::wallDetected(set, way, force);
    if (!isPlaying()) return;

    view_->showWallBounce(set, way);
    updateScreenFacingRotation();
    EventDispatcher::dispatchEvent(QrvEvent::ON_BLOCK_WALL_BOUNCED, set);
    stopSpeedMove();
}

void MainGameBoard::turnAround(BlockSet* set) {
    GameBoard::turnAround(set);
    if (isPlaying()) updateScreenFacingRotation();
}

void MainGameBoard::updateScreenFacingRotation() {
    const BlockDirection direction = getBlockSetDirection();
    // The event goes out only when the view reports a turn.
    if (!view_->turnToFace(direction)) return;
    EventDispatcher::dispatchEvent(QrvEvent::ON_BOARD_ROTATION_START,
                                   engine::IntObject::create(static_cast<int>(direction)));
}

void MainGameBoard::nonRegularBlockCollisionDetected(BlockSet* set, BlockDirection, BlockType type,
                                                     const BlockList& blocks) {
    if (!isPlaying()) return;
    view_->showWrongBlockEaten();
    if (!blocks.empty() && type != BlockType::Spike) {
        set->setColor(blocks[0]->getColor());
        for (Block* block : blocks) {
            // Joined before it enters the list, so the block meets the set's earlier blocks and
            // not itself.
            DisplayBlock::joinBlock(block, set->getBlocks(), true);
            block->setParentBlockSet(set);
            set->getBlocks().push_back(block);
        }
        view_->showSetRecolored();
    }
    running::display().loseLevel(type == BlockType::Spike ? GameOverReason::Spikes : GameOverReason::WrongColor);
}

void MainGameBoard::pickedUpHoveringBlock() {
    if (!isPlaying()) return;
    BlockSet* set = getCurrentBlockSet();
    const BlockColor color = set->getBlockSetColor();
    auto& loose = running::mode()->getSpawnedBlocks();
    const Block* first = nullptr;
    for (Block* block : set->getBlocks()) {
        // Blocks still on the mode's list are the ones just picked up. The erase comes first in
        // the condition, so all of them leave the list, not just the first.
        if (loose.eraseObject(block) && !first) first = block;
        if (block->getColor() == BlockColor::LightGray) block->setColor(color, true);
    }
    view_->showBlockEaten();
    if (first) view_->showSplash(first->getGridPosition(), color);
    EventDispatcher::dispatchEvent(QrvEvent::ON_BLOCK_PICKEDUP);
}

void MainGameBoard::blockStopped(BlockSet* set) {
    if (set != getCurrentBlockSet()) return;
    // While the set is still the current one, as the count and the event read it from the board.
    stopSpeedMove();
    // Without a parent set the blocks are loose, as moveBlockByOneSpot() requires.
    set->deparentBlocks();
    running::display().tellStopped();
    GameBoard::blockStopped(set);
    view_->showStopped(set);
}

void MainGameBoard::ringsFormed(const std::vector<int>& radii) {
    for (int radius : radii) running::display().tellRingFormed(radius);
}

void MainGameBoard::gameOver() {
    if (isPlaying()) updateEnabled_ = false;
}

BlockColor MainGameBoard::currentColor() const {
    return getCurrentBlockSet() ? getCurrentBlockSet()->getBlockSetColor() : BlockColor::None;
}

// --- Block sets ---

bool MainGameBoard::generateNewBlockSet() {
    BlockSet* set = factory_->shift();
    if (!set) return false;
    setCurrentBlockSet(set);
    for (Block* block : set->getBlocks()) {
        auto* display = dynamic_cast<DisplayBlock*>(block);
        if (display && Assertion::make(!display->hasParent())) display->addSelf(this, !getIsTransitionedIn());
    }
    createCharacter();
    // Remembered for displayMessageOverhead(), which greets a set that began with one block and
    // has grown.
    singleBlockSet_ = set->getBlocks().size() < 2;

    // On false the new set is already the current one, unlike when the factory had none.
    if (!set->enter()) return false;

    // Entering is no move. Set before stopSpeedMove(), so that a drop still open isn't counted for
    // the new set.
    lastCountedPosition_ = set->getPivot();
    stopSpeedMove();
    updateScreenFacingRotation();
    for (Block* block : set->getBlocks()) {
        auto* display = dynamic_cast<DisplayBlock*>(block);
        if (!display) continue;
        const Vec2 place = display->getPositionOnBoard();
        // Only the picture moves: it starts 100 units behind its place, seen in the set's
        // direction, and slides there while the grid already holds the final cells.
        display->setPosition(place - BoardMath::rotateTo(set->getDirection(), {100, 0}));
        display->moveToPosition(0.5f, place, engine::EaseType::SineOut);
    }
    // Input opens when the slide ends, after the same half second.
    muvex::EventScheduler::scheduleFunction([this] { inputEnabled_ = true; }, 0.5f, this);
    EventDispatcher::dispatchEvent(QrvEvent::ON_BLOCKSET_GENERATED, set);
    return true;
}

void MainGameBoard::setBlockSetState(BlockSetState* state) {
    state->restore();
    if (state->getBlockSet() == getCurrentBlockSet()) return;
    // The old set is still held as the current one here; its blocks must be read before it is
    // replaced.
    if (BlockSet* old = getCurrentBlockSet()) removeBlocks(old->getBlocks());
    setCurrentBlockSet(state->getBlockSet());
}

Vec2 MainGameBoard::getTransformedPos(const Vec2& cell) const {
    return getMath().transformTo(getBlockSetDirection(), cell);
}

void MainGameBoard::removeAllSpawnedBlocks() {
    // Collected first, since removeBlock() changes the list that the loop runs over. Blocks of the
    // moving set aren't stopped and stay.
    BlockList loose;
    for (const auto& block : getBlocks()) {
        if (!block->isCenterOrGray() && block->isStopped()) loose.push_back(block);
    }
    for (Block* block : loose) removeBlock(block);
}

// --- Cells that the level wants filled ---

void MainGameBoard::addCompletionBlock(int x, int y, BlockColor) {
    completionCells_.emplace_back(static_cast<float>(x), static_cast<float>(y));
}

bool MainGameBoard::isGameComplete() const {
    // Any block will do, whatever its colour. A cell off the board counts as empty, and without
    // any wanted cells the answer is true.
    return std::all_of(completionCells_.begin(), completionCells_.end(),
                       [this](const Vec2& cell) { return getBlockInRange(cell) != nullptr; });
}

void MainGameBoard::flickerBadBlocks() {
    for (const auto& block : getBlocks()) {
        auto* display = dynamic_cast<DisplayBlock*>(block.get());
        const bool wanted = holds(completionCells_, block->getGridPosition());
        if (display && !wanted && !block->isCenterOrGray()) display->blink(3, 30);
    }
}

std::vector<engine::Sprite*> MainGameBoard::getSpikeBlockSprites() const {
    std::vector<engine::Sprite*> sprites;
    for (const auto& spike : getSpikeBlocks()) {
        // Every spike must lie on the board, as getBlockCellAt() gives null elsewhere.
        sprites.push_back(getBlockCellAt(spike->getGridPosition())->getSprite());
    }
    return sprites;
}

// --- Who steers ---

void MainGameBoard::setControl(BoardControl* control) {
    // The old one often is in the middle of its update.
    if (control_) engine::keepForFrame(control_);
    // With null nobody steers: update() returns early, and transitionGameIn() would set up manual
    // control.
    control_ = control;
    if (control) control->setBoard(this);
}

void MainGameBoard::setDefaultManualControl() { setControl(running::display().createManualControl()); }

// --- What is seen ---

void MainGameBoard::displayMessageOverhead(const std::string&) {
    const BlockSet* set = getCurrentBlockSet();
    if (!set) return;
    // Greets once per set: displayHelloMessageOverhead() clears the flag, and later messages show
    // the heart.
    if (singleBlockSet_ && set->getBlocks().size() >= 2) return displayHelloMessageOverhead("");
    view_->showHeart();
}

void MainGameBoard::displayHelloMessageOverhead(const std::string& text) {
    singleBlockSet_ = false;
    view_->sayHello(text);
}

engine::Size MainGameBoard::getVisibleBlocksContentSize() const {
    // Leaves out one block's width along each side.
    return getContentSize() - engine::Size(2 * Block::size, 2 * Block::size);
}

void MainGameBoard::refreshColorBlindMode() {
    for (const auto& block : getBlocks()) {
        if (auto* display = dynamic_cast<DisplayBlock*>(block.get())) display->refreshColorBlindMode();
    }
}

}  // namespace quorvel
