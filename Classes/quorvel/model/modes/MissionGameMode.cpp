/*
 * Runs a level as a row of stages, each with a shape that the player's block set must grow into.
 * initGameBoard makes the board and its helpers, and initCurrentStage then lays out the stage at
 * stageIndex_. From there events drive the play: a pickup leads to advanceStage, which loses the
 * level, waits for more blocks, sets up the next stage or completes the level. The history records
 * the board along the way for undo, for counting moves and for replaying them. In iterative stages
 * nextShape_ holds the step in between that must be built first.
 */
#include "quorvel/model/modes/MissionGameMode.h"

#include "engine/base/Dictionary.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/model/events/ListenAs.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/render/ActionUtils.h"
#include "quorvel/model/Display.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/board/block/DisplayBlock.h"
#include "quorvel/model/hints/SolutionDrawer.h"
#include "quorvel/model/history/StateChangeMonitor.h"
#include "quorvel/model/levels/BoardGameLevelDefinition.h"
#include "quorvel/model/modes/GameBoardManager.h"
#include "quorvel/model/modes/StageRules.h"
#include "quorvel/model/progress/LevelGrade.h"
#include "quorvel/model/solution/BoardSolutionCalculator.h"
#include "quorvel/model/solution/BoardSolutionSummary.h"
#include "quorvel/model/spawn/SpawnBlockManager.h"

#include <algorithm>

namespace quorvel {

using engine::Vec2;
using muvex::actionhelper;
using muvex::Assertion;
using muvex::autoreleased;
using muvex::EventDispatcher;
using StageType = BoardStageType;

namespace {

constexpr int WORTH_REPLAYING = 3;  // moves

}  // namespace

MissionGameMode::MissionGameMode(BoardGameLevelDefinition* definition) : definition_(definition) {
    autoSpawnEnabled_ = true;
}

// The listeners hold a plain pointer to this mode, so they have to go before it does.
MissionGameMode::~MissionGameMode() {
    removeHint();
    EventDispatcher::deleteListeners(this);
}

bool MissionGameMode::init() {
    GameMode::init();
    level_ = running::display().createScript(definition_->getId(), definition_->getTag());
    running::display().startScript(level_);
    levelState_ = running::model()->getOrCreateGameLevelState(nullptr, false);
    if (levelState_) movesIterator_ = levelState_->createLastStageMovesIterator();
    listen();
    return true;
}

// Registers the reactions to events under this object, so that the destructor can remove them
// together. Those made with inPlay are skipped while there is no board or it isn't being played.
void MissionGameMode::listen() {
    const muvex::ListenAs on{this};
    const auto inPlay = [this, on](int event, std::function<void()> react) {
        on(event, [this, react = std::move(react)] {
            // A reaction may end the level and with it the last reference to this mode; this one
            // keeps it alive until the reaction is over.
            const engine::RefPtr<MissionGameMode> alive(this);
            if (board_ && board_->isPlaying()) react();
        });
    };
    on(QrvEvent::ON_SPAWNED, [this](muvex::Event* event) {
        Assertion::make(!board_ || board_->isPlaying());  // a search has blocks of its own
        if (auto* block = dynamic_cast<Block*>(event->getSender())) spawnedBlocks_.pushBack(block);
        if (const auto* blocks = dynamic_cast<engine::Array*>(event->getSender())) {
            for (const auto& block : *blocks) spawnedBlocks_.pushBack(dynamic_cast<Block*>(block.get()));
        }
    });
    inPlay(QrvEvent::ON_BLOCK_MOVED, [this] { history_->update(); });
    inPlay(QrvEvent::ON_BLOCK_STOPPEDSPEEDMOVE, [this] {
        checkSpawnMarks();
        history_->update();
    });
    inPlay(QrvEvent::ON_BLOCK_PICKEDUP, [this] {
        // advanceStage also returns false after the last stage, so the changed index is what tells
        // that the level is done. After a win or a loss nothing more may be spawned or recorded.
        const int stage = stageIndex_;
        if (advanceStage(false) || stage != stageIndex_ || history_->getIsInGameOverState()) return;
        // Only a count is kept here. checkSpawnMarks spawns the replacements, and puts that off
        // while the set is falling fast.
        if (isCurrentStageIterative() && autoSpawnEnabled_) ++pickedUp_;
        checkSpawnMarks();
        if (!board_->isBlockSpeedFalling()) history_->update();
    });

    const auto end = [this](muvex::Event*) {
        if (solutionCalculator_) solutionCalculator_->stop();  // some lessons begin before their board is there
        running::display().stopScript(level_);
    };
    on(QrvEvent::ON_LEVEL_COMPLETE, end);
    on(QrvEvent::ON_LEVEL_UNLOADED, end);
    on(QrvEvent::ON_LEVEL_GAMEOVER, [this, end](muvex::Event* event) {
        pickedUp_ = 0;
        end(event);
        if (!history_) return;  // lost before the board was there
        // The lost position is recorded before the flag is set. cleanupMode and undo read this
        // flag later.
        history_->update();
        history_->setIsInGameOverState(true);
    });
}

// Can be called from a level's script as well as from elsewhere. The board goes to the scene at
// once because board_ doesn't keep it alive, and the event comes last so that listeners find all
// helpers in place.
void MissionGameMode::initGameBoard() {
    board_ = MainGameBoard::create(definition_->getBoardSize(), definition_->getBoardSize());
    running::display().showBoard(board_);
    spawnBlockManager_ = SpawnBlockManager::create();
    history_ = autoreleased(new StateChangeMonitor);
    history_->init();
    gameBoardManager_ = autoreleased(new GameBoardManager);
    gameBoardManager_->init(board_);
    initCalculator();
    if (stage()) spawnBlockManager_->setColor(stage()->color);
    EventDispatcher::dispatchEvent(QrvEvent::ON_BOARD_INIT, board_);
}

// Makes a new calculator each time, as undo needs one after a loss has stopped the old one. A
// limit of 0 or less leaves the search without one. With a limit of 10, after 6 moves and 1 drop,
// the search gets 10 + 1 - 6 - 1 = 4 moves.
void MissionGameMode::initCalculator() {
    solutionCalculator_ = autoreleased(new BoardSolutionCalculator);
    const int limit = definition_->getMoveConstraint();
    if (limit <= 0) return;
    // One more than the board allows: with the last move the level may still be won.
    solutionCalculator_->setMovesLeft(
        [this, limit] { return limit + 1 - board_->getMoveCount() - board_->getDropCount(); });
}

// Leaves the moves of the present stage with the level state, from which init makes the iterator
// for the next visit.
void MissionGameMode::cleanupMode() {
    if (solutionCalculator_) solutionCalculator_->stop();
    if (!history_ || !levelState_) return;
    history_->trimStates();
    GameLevelStageMoves* moves = history_->createMoves();
    if (!moves) return levelState_->setLastStageMoves(nullptr);
    // The last move is the one that lost, so it isn't offered again.
    if (history_->getIsInGameOverState()) moves->pop();
    // With fewer than three moves, a recording from an earlier visit stays as it is.
    if (moves->size() >= WORTH_REPLAYING) levelState_->setLastStageMoves(moves);
}

// --- What is to be built ---

BoardStage* MissionGameMode::stage() const {
    // Null once stageIndex_ has passed the last stage, which is the case after completion; callers
    // have to expect that.
    return definition_->hasBoardStage(stageIndex_) ? definition_->getBoardStage(stageIndex_) : nullptr;
}

bool MissionGameMode::hasNextState() { return definition_->hasBoardStage(stageIndex_ + 1); }

BlockColor MissionGameMode::getBlockColor() { return stage() ? stage()->color : GameMode::getBlockColor(); }

Points MissionGameMode::getCurrentShapePoints() { return stage() ? stage()->points : Points(); }

Points MissionGameMode::getShapePoints(int stage) {
    return Assertion::make(definition_->hasBoardStage(stage)) ? definition_->getBoardStage(stage)->points : Points();
}

Points MissionGameMode::getShapePointsForBlockSet(BlockSet* set) {
    // While a stage grows step by step, the player's set is measured against the next step and
    // other sets against their full shape.
    if (set == board_->getCurrentBlockSet() && !nextShape_.empty()) return nextShape_;
    return getShapePoints(board_->getBlockSetFactory()->getBlockSetIndex(set));
}

bool MissionGameMode::isCurrentStageIterative() { return stage() && stage()->isIterative(); }

bool MissionGameMode::isCurrentStageCollective() { return stage() && stage()->isCollective(); }

// --- Laying out a stage ---

// A level that was left goes on with its first unfinished stage.
void MissionGameMode::resumeLevel() {
    const int completed = levelState_->getNumberOfCompletedStages();
    // Above 0, a stage has just been finished in this visit: it is counted, and the stored moves
    // no longer apply to what lies ahead.
    if (stageIndex_ > 0) {
        levelState_->onStageCompleted(completed + 1);
        levelState_->setLastStageMoves(nullptr);
        return;
    }
    // On entering, finished stages are dropped from the definition, so index 0 means the first
    // unfinished one. With 2 of 5 done, two are removed and three remain. The last stage is never
    // dropped.
    for (int i = 0; i < completed && definition_->getBoardStageCount() > 1; ++i) definition_->removeFirstStageIndex();
}

// Lays out the stage at stageIndex_ and returns whether the player's set could enter. The order
// matters: resumeLevel may change which stage this is, layStage sets the spawn limit that spawn
// works under, and showNextShape needs the set that layStage brings in.
bool MissionGameMode::initCurrentStage() {
    solutionCalculator_->setGameModeIndex(stageIndex_);
    if (levelState_) resumeLevel();
    const BoardStage* stage = this->stage();
    if (!stage) return false;

    pickedUp_ = 0;
    nextShape_.clear();
    spawnBlockManager_->setColor(stage->color);
    for (const Vec2& cell : stage->points) {
        board_->addCompletionBlock(static_cast<int>(cell.x), static_cast<int>(cell.y), stage->color);
    }
    const bool ready = layStage();
    if (autoSpawnEnabled_) spawnBlockManager_->spawn();
    if (stage->isIterative()) {
        showNextShape();
    } else {
        board_->getView()->showShape(stageIndex_, stage->points, stage->color);
    }
    if (ready) history_->update();
    EventDispatcher::dispatchEvent(QrvEvent::ON_STAGE_INITIALIZED, engine::IntObject::create(stageIndex_));
    return ready;
}

// Lays the loose parts by the rules of the stage's type, then sends in the player's set. The rules
// say how many stages ahead parts are laid: with 1, the first stage lays its own and those of
// stage 1, and stage 1 adds those of stage 2. At the last stage the loop has nothing left to add.
bool MissionGameMode::layStage() {
    const StageRules& rules = StageRules::of(stage()->type);
    if (!rules.bounces) board_->setWallBounceEnabled(false);
    if (stage()->type == StageType::None) return true;
    spawnType_ = rules.spawnType;
    if (spawnType_ == SpawnType::OneByOne) return layIterative();

    // Filtered and not emptied, because parts laid in advance for this stage are still lying
    // there.
    keepSpawnedBlocks([](const Block* block) { return block->isStopped(); });
    const int last = definition_->getBoardStageCount() - 1;
    const bool blank = spawnType_ == SpawnType::BlankCollective;
    // Those of the stages between are there already.
    for (int i = stageIndex_ == 0 ? 0 : stageIndex_ + rules.stagesAhead;
         i <= std::min(last, stageIndex_ + rules.stagesAhead); ++i) {
        const BlockColor color = blank ? BlockColor::LightGray : definition_->getBoardStage(i)->color;
        layShapes(i, color, rules.holdsThem && i > stageIndex_ ? BlockType::Held : BlockType::Regular);
        if (blank) pushBlockSet(definition_->getBoardStage(i));
    }
    // These parts were laid as held while an earlier stage was played; now they may be picked up.
    if (rules.holdsThem && stageIndex_ > 0) freeShapes();
    if (!blank) pushBlockSet(stage());
    spawnBlockManager_->setMaxSpawnCount(0);
    if (spawnType_ == SpawnType::AllCollective) board_->getView()->removeAllShapes();

    const bool entered = board_->generateNewBlockSet();
    if (spawnType_ == SpawnType::AllCollective && stageIndex_ < last) {
        running::display().stopSelectingBlock();
        EventDispatcher::dispatchEvent(QrvEvent::ON_MULTIBLOCK_SELECTED);
    }
    return entered;
}

bool MissionGameMode::layIterative() {
    spawnedBlocks_.clear();
    const int size = board_->getWidth();
    // The last value is the size less 5, but at least 6: a board of 15 gives 10, one of 9 gives 6.
    spawnBlockManager_->setSpawnParameters({static_cast<float>(size), static_cast<float>(size)}, 4,
                                           std::max(size - 5, 6));
    pushBlockSet(stage());
    const bool entered = board_->generateNewBlockSet();
    const std::size_t present = board_->getCurrentBlockSet() ? board_->getCurrentBlockSet()->getBlocks().size() : 0;
    // Allows just the blocks that the shape still lacks: 7 for a shape of 8 when the set begins
    // with 1.
    spawnBlockManager_->setMaxSpawnCount(static_cast<int>(stage()->points.size()) - static_cast<int>(present));
    return entered;
}

// The first list of spawnPoints is the player's own piece; layShapes takes the others. A stage
// without lists gets a single block.
void MissionGameMode::pushBlockSet(const BoardStage* stage) {
    const auto& lists = stage->spawnPoints;
    const Points piece = lists.empty() ? Points{{0, 0}} : lists[0];
    board_->getBlockSetFactory()->push(piece, lists.empty() ? -1 : stage->blockSetOffset, stage->color);
}

void MissionGameMode::layShapes(int index, BlockColor color, BlockType type) {
    const auto& lists = definition_->getBoardStage(index)->spawnPoints;
    const BlockColor before = spawnBlockManager_->getColor();
    spawnBlockManager_->setColor(color);
    for (std::size_t i = 1; i < lists.size(); ++i) {
        BlockList blocks;
        // Stage index 1 and list 2 give 202, so groups of different stages stay apart as long as a
        // stage has no more than 100 lists.
        const int groupTag = (index + 1) * 100 + static_cast<int>(i);
        spawnBlockManager_->spawnShapeWithExactPositions(blocks, lists[i], groupTag);
        for (Block* block : blocks) block->setType(type);
    }
    // The spawn manager is shared, and later blocks must get the colour of the present stage
    // again.
    spawnBlockManager_->setColor(before);
}

void MissionGameMode::freeShapes() {
    const auto& lists = stage()->spawnPoints;
    for (std::size_t i = 1; i < lists.size(); ++i) {
        for (const Vec2& cell : lists[i]) {
            // Found by the cells on which they were laid, so held parts must not have moved since.
            Block* block = board_->getBlockInRange(cell);
            if (Assertion::make(block != nullptr)) block->setType(BlockType::Regular);
        }
    }
}

void MissionGameMode::keepSpawnedBlocks(bool (*isKept)(const Block*)) {
    // The old list keeps its references until the end, so no block can vanish while the new one is
    // filled.
    const auto blocks = std::exchange(spawnedBlocks_, {});
    for (const auto& block : blocks) {
        if (isKept(block)) spawnedBlocks_.pushBack(block);
    }
}

// --- Stages that grow block by block ---

void MissionGameMode::checkSpawnMarks() {
    const BlockSet* set = board_->getCurrentBlockSet();
    // While the set falls fast the count is kept, and the stop of that move calls this again.
    if (!isCurrentStageIterative() || !set || board_->isBlockSpeedFalling()) return;
    for (; pickedUp_ > 0; --pickedUp_) spawnBlockManager_->spawn();
    const std::size_t size = set->getBlocks().size();
    // With a next shape of 4 and a full one of 8, the fourth block brings up a new step; the
    // eighth doesn't, as the stage is then complete.
    if (size >= nextShape_.size() && size != stage()->points.size()) showNextShape();
}

// The shape on show is the one that must come next, so it has to be within reach: the shortest solution has it.
void MissionGameMode::showNextShape() {
    const BlockSet* set = board_->getCurrentBlockSet();
    if (!set) return;
    nextShape_.clear();
    const auto solution = solutionCalculator_->findFirstNow();
    if (solution) {
        nextShape_ = solution->getStates().front()->getPositions();
    } else {
        // Without a solution the set's cells are extended by one touching cell of the target. When
        // they don't fit, nextShape_ stays empty and the set is measured against the full shape.
        GameBoardManager::getMatchingShapePlusOne(stage()->points, cellsOf(set->getBlocks()), nextShape_);
    }
    board_->getView()->showOnlyShape(stageIndex_, nextShape_, stage()->color, solution != nullptr);
}

// --- The end of a stage ---

bool MissionGameMode::fits(const BlockList& blocks) {
    // A set that has outgrown the step, say 5 blocks against a next shape of 4 after picking up
    // two at once, only has to lie within the full shape.
    const bool grows = isCurrentStageIterative() && nextShape_.size() >= blocks.size();
    return GameBoardManager::doesMatchShape(grows ? nextShape_ : stage()->points, blocks);
}

// Judges the set as it is now. True means that a next stage was begun; false covers a misfit, a
// set that is still growing and the end of the level alike. With `force` both the fit and the size
// are taken for granted.
bool MissionGameMode::advanceStage(bool force) {
    const BoardStage* stage = this->stage();
    BlockSet* set = board_ ? board_->getCurrentBlockSet() : nullptr;
    if (!stage || !set) return false;

    Assertion::make(!stage->points.empty());
    if (!force && !fits(set->getBlocks())) {
        board_->getView()->showWrongBlockEaten();
        running::display().loseLevel(GameOverReason::NoMatch);
        return false;
    }
    EventDispatcher::dispatchEvent(QrvEvent::ON_LEVEL_STEP_SUCCESS);
    board_->displayMessageOverhead("Great!");
    if (force) {
        const BlockColor color = set->getBlockSetColor();
        // A copy, because blocks are taken out of the list during the loop.
        const auto loose = spawnedBlocks_;
        for (const auto& block : loose) {
            if (block->getColor() != color) continue;
            spawnedBlocks_.eraseObject(block);
            board_->removeBlock(block);
        }
    } else if (set->getBlocks().size() != stage->points.size()) {
        return false;  // so far so good
    }

    const bool last = !hasNextState();
    clearBlockSet(last);
    // The shape is filed under the old index, so it has to go before the index moves on.
    board_->getView()->removeShape(stageIndex_);
    ++stageIndex_;
    if (last) {
        completeLevel();
        return false;
    }
    board_->setInputEnabled(false);
    // Undo can't lead back into a finished stage.
    history_->clear();
    initCurrentStage();
    board_->displayHelloMessageOverhead("");
    return true;
}

// Its blocks shrink away one after another, and something bursts in their middle.
void MissionGameMode::clearBlockSet(bool last) {
    const engine::RefPtr<BlockSet> set = board_->getCurrentBlockSet();
    const BlockList blocks = set->getBlocks();
    const float delay = last ? 1.0f : 0.0f;
    // Spreads the starts over the same time for any size: 9 blocks begin 0.05 seconds apart, the
    // last one at 0.4, and it is gone at 0.7.
    const float pause = 0.45f / static_cast<float>(blocks.size());
    Vec2 middle;
    for (std::size_t i = 0; i < blocks.size(); ++i) {
        middle += blocks[i]->getGridPosition() / static_cast<float>(blocks.size());
        if (auto* display = dynamic_cast<DisplayBlock*>(blocks[i])) {
            display->delayScaleOutAndRemove(delay + static_cast<float>(i) * pause, 0.3f, false);
        }
    }
    if (last) board_->getView()->celebrate(set, delay, pause);
    board_->removeCharacter(delay, 0.3f);

    board_->getView()->showBurst(middle, set->getBlockSetColor(), delay + 0.25f);

    set->stop();
    // Recorded while the blocks still occupy their cells; completeLevel counts its moves from this
    // history.
    history_->update();
    board_->unoccupyBlocks(set);
    set->deparentBlocks();
}

// Stores the grade before the event goes out, so listeners can already read it. The level is left
// after 2 seconds and the result follows half a second later.
void MissionGameMode::completeLevel() {
    history_->trimStates();
    const int moves = history_->getNumberOfMoves();
    const GameLevelId* level = running::model()->getGameLevelId();
    const auto solutions = LevelSolutions::read(level);
    LevelGrade::of(moves, solutions.moves, solutions.count).store(level);
    EventDispatcher::dispatchEvent(QrvEvent::ON_LEVEL_COMPLETE);
    muvex::audiohelper::play("audio/success2.wav", false, true)->volume(0.6f);

    // The player may leave meanwhile, and begin another level.
    const engine::RefPtr<MainGameBoard> board(board_);
    const auto showResult = [moves] { running::display().showResult(moves); };
    const auto leave = [board, showResult] {
        // The kept reference also makes this comparison reliable, since no new board can take the
        // address of one that still exists. The mode itself may be gone by then, so these
        // functions don't capture it.
        if (running::board() != board) return;
        running::display().leaveLevel(GameLevelUnloadSource::Complete);
        actionhelper::newaction()->sequence()->delay(0.5f)->func(showResult)->end()->run(board);
    };
    actionhelper::newaction()->sequence()->delay(2)->func(leave)->end()->run(board);
}

// --- Help ---

bool MissionGameMode::showHints(bool animate, bool reuse, bool, const std::function<void(SolutionDrawer*)>& callback) {
    using Calculator = BoardSolutionCalculator;
    const auto draw = [=, this](std::vector<BoardSolutionSummary*>& solutions) {
        SolutionDrawer* drawer = solutions.empty() ? nullptr : showHints(solutions[0], animate, reuse, false);
        if (callback) callback(drawer);
    };
    // A new request replaces one that is still waiting. The drawing comes through the callback,
    // with null when there is no solution, so the true returned below only means that the search
    // was asked for.
    solutionCalculator_->unregisterSolutionMonitor(this);
    solutionCalculator_->registerSolutionMonitor(Calculator::SolutionPrecision::FirstWithinMoveLimit, this, draw,
                                                 Calculator::RegistrationPolicy::Once, false);
    solutionCalculator_->monitor(this, 0);
    return true;
}

SolutionDrawer* MissionGameMode::showHints(const BoardSolutionSummary* summary, bool animate, bool reuse, bool) {
    removeHint();
    auto* drawer = autoreleased(new SolutionDrawer(animate, reuse));
    hintDrawings_ = drawer->draw(board_, summary);
    return drawer;
}

// Dots and their drawing keep each other alive, so letting go of them isn't enough.
void MissionGameMode::removeHint() {
    // The member is emptied first, so the loop runs over a list that nothing else can change.
    const auto old = std::exchange(hintDrawings_, {});
    for (const auto& drawing : old) drawing->removeSelf();
}

bool MissionGameMode::undo() {
    // Read before the undo, which may change it.
    const bool revived = history_->getIsInGameOverState();
    BoardState* state = history_->undo();
    if (!state) return false;
    pickedUp_ = 0;
    // Must come before showNextShape, which searches with this calculator.
    if (revived) initCalculator();
    if (isCurrentStageIterative()) showNextShape();
    board_->updateScreenFacingRotation();
    EventDispatcher::dispatchEvent(QrvEvent::ON_UNDO, state);
    return true;
}

}  // namespace quorvel
