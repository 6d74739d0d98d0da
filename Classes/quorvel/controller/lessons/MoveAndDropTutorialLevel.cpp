/*
 * Leads the player step by step through moving the piece and dropping it. start builds the whole
 * script at once and hands it to play; the steps run later and share target_, which one step sets
 * and a later one reads. Steps that wait for the player end when a callback calls finish with
 * their tag. Input is switched on and off between the steps, and stop turns the handler's switches
 * on again. The arrow follows the pulsating targets until addBlockBeside fixes it over the new
 * block.
 */
#include "quorvel/controller/lessons/MoveAndDropTutorialLevel.h"

#include "muvex/model/actions/ActionSteps.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/persistencehelper.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/controller/Running.h"
#include "quorvel/controller/input/QRVGameplayInputHandler.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/modes/GameMode.h"
#include "quorvel/model/progress/AppSession.h"
#include "quorvel/model/spawn/SpawnBlockManager.h"

#include <algorithm>

namespace quorvel {

using engine::Vec2;
using muvex::actionhelper;
using muvex::nodehelper;

namespace {

constexpr int WAY = 6;          // cells that the player moves the piece, each time
constexpr int DROP_HEIGHT = 5;  // cells between the piece and the block that it should be dropped on

constexpr int ABOVE_BOARD = 1;

constexpr int FIRST_MOVE = 21, SECOND_MOVE = 212, PICK_UP = 15, PICKED_UP = 16;  // tags of steps

QRVGameplayInputHandler* input() { return running::controller()->getBoardInput(); }

}  // namespace

void MoveAndDropTutorialLevel::start() {
    engine::Sprite* hand = createHandSprite();
    arrow_ = muvex::spritehelper::newsprite("backIcon.png")->getsprite();
    nodehelper::set(arrow_)->opacity(0)->zorder(ABOVE_BOARD)->add(running::scene())->color(0x67707C)->rot(-90)->stw(25);
    // Input stays off until showBoard and begin have run.
    running::controller()->setBoardInputEnabled(false);
    hand->setPosition(muvex::VisibleRect::right() + Vec2(100, -100));
    running::scene()->hideEverything();

    // Once the block is picked up, input is off until addBlockBelow turns it on again.
    auto* stopInput = muvex::EventAction::create()->id(QrvEvent::ON_BLOCK_PICKEDUP)->func([](muvex::Event*) {
        running::controller()->setBoardInputEnabled(false);
    });
    play({
        wait(0.5f),
        call([this] { showBoard(); }),
        call([this] { begin(); }),
        wait(0.5f),
        call([] {
            running::controller()->setBoardInputEnabled(true);
            input()->setSwipeEnabled(false);
        }),
        muvex::AddSpriteAction::create()->sprite(hand),
        wait(0.5f),
        call([this] { chooseTarget(); }),
        leadToTarget(FIRST_MOVE),
        wait(0.5f),
        call([this] { chooseTarget(); }),
        leadToTarget(SECOND_MOVE),
        call([] { showAffirmation(); }),
        muvex::DelayAction::create()->by(1)->advanceByTap(),
        call([this] { addBlockBeside(); }),
        muvex::SpawnAction::create()->action(stopInput),
        call([this] { leadIntoBlock(); }),
        muvex::BlockAction::create()->tag(PICK_UP),
        untilAtRest(PICKED_UP),
        call([this] { addBlockBelow(); }),
        call([this] { finishLesson(); }),
    });
}

void MoveAndDropTutorialLevel::stop() {
    if (isStopped()) return;
    TutorialLevel::stop();
    // The handler can be gone by now. Both switches are set, whichever step the lesson was stopped
    // at.
    if (input()) {
        input()->setSwipeEnabled(true);
        input()->setHorizontalEnabled(true);
    }
    // Null if removeArrow has taken it already; then the fading picture removes itself.
    if (const auto arrow = std::exchange(arrow_, nullptr)) arrow->removeFromParent();
}

// --- The script ---

void MoveAndDropTutorialLevel::showBoard() {
    layOutBoard(false);
    MainGameBoard* board = running::board();
    board->transitionGameIn();
    board->setControl(nullptr);
    running::scene()->setUiPanelVisible(true);
}

void MoveAndDropTutorialLevel::begin() {
    running::board()->setDefaultManualControl();
    layOutStage();
    running::scene()->hideEverything();
    running::scene()->setUiPanelVisible(true);
    showHintMessageOverGameBoard(muvex::stringhelper::get("level", "move-block"), 0);
}

void MoveAndDropTutorialLevel::chooseTarget() {
    // leadToTarget switches the input off on arrival, so the second target needs it on again.
    input()->setEnabled(true);
    target_ = getCellBeside(WAY);
    placePulsatingBlock(target_);
}

// The step is made in start, before there is a target, so the function reads target_ anew on each
// call. It ends once the set's pivot is exactly on that cell; with no set it goes on waiting.
muvex::Action* MoveAndDropTutorialLevel::leadToTarget(int tag) {
    return repeat(tag, [this, tag] {
        setMonitoringSolutions(true);
        showHint(handSprite(), target_);
        const BlockSet* set = running::blockSet();
        if (!set || set->getPivot() != target_) return;
        input()->setEnabled(false);
        clearPulsatingBlocks();
        finish(tag);
    });
}

void MoveAndDropTutorialLevel::addBlockBeside() {
    target_ = getCellBeside(WAY);
    input()->setEnabled(true);
    running::mode()->getSpawnBlockManager()->trySpawnAt(target_, false);
    placeArrowNode(target_);
    // Set only after the arrow is placed, because placeArrowNode does nothing once this is false.
    // From here on clearPulsatingBlocks leaves the arrow visible.
    arrowFollowsTargets_ = false;
}

// The hand leads to the block. Beside it, the piece takes the last step by itself.
void MoveAndDropTutorialLevel::leadIntoBlock() {
    setMonitoringSolutions(false);
    // The second callback ends the step tagged PICK_UP, which the script reaches next.
    monitorSolutions(
        [this](Solutions& solutions) {
            showHint(handSprite(), solutions.front());
            stepIntoBlockBeside();
        },
        [] { finish(PICK_UP); });
}

// Tries the left side first, so with blocks on both sides the piece goes left. Grey blocks don't
// count; if only those or none would be hit, it stays where it is.
void MoveAndDropTutorialLevel::stepIntoBlockBeside() {
    const engine::RefPtr<MainGameBoard> board = running::board();
    const engine::RefPtr<BlockSet> set = running::blockSet();
    if (!set || set->isStopped() || !board->isUpdateEnabled()) return;
    const auto isLoose = [](const Block* block) { return !block->isGray(); };
    const auto hitsBlock = [&](const BlockList& blocks) { return std::any_of(blocks.begin(), blocks.end(), isLoose); };
    // The mode has to hold for the simulated moves and the real one, and no return may come before
    // popMode.
    board->pushMode(GameBoard::Mode::Playing);
    if (hitsBlock(set->simulateMoveLeftAndGetCollidingBlocks())) {
        set->moveLeft(true);
    } else if (hitsBlock(set->simulateMoveRightAndGetCollidingBlocks())) {
        set->moveRight(true);
    }
    board->popMode();
}

void MoveAndDropTutorialLevel::addBlockBelow() {
    removeArrow();
    clearPulsatingBlocks();
    const BlockSet* set = running::blockSet();
    // Down as the set sees it. Where the direction leaves it at (0, -1), a pivot at (10, 12) puts
    // the block at (10, 7).
    const Vec2 down = BoardMath::rotateTo(set->getDirection(), {0, -1});
    running::mode()->getSpawnBlockManager()->trySpawnAt(set->getPivot() + down * DROP_HEIGHT, false);
    running::controller()->setBoardInputEnabled(true);
    // Without sideways moves the piece stays in line with the block.
    input()->setHorizontalEnabled(false);
    showHintMessageOverGameBoard(muvex::stringhelper::get("level", "swipe-down"), 0);
}

void MoveAndDropTutorialLevel::finishLesson() {
    // Stored at the end of the script, so a lesson that is left earlier doesn't get here.
    muvex::persistencehelper::key(AppSession::FirstTimePlay)->setbool(false);
    // The monitor from leadIntoBlock has to end before the one with the hand takes over.
    endSolutionMonitor();
    monitorSolutions(handSprite());
}

// --- The arrow ---

void MoveAndDropTutorialLevel::placeArrowNode(const Vec2& cell) {
    if (!running::board() || !arrow_ || !arrowFollowsTargets_) return;
    const Vec2 middle = BoardMath::getWorldPositionOfBlockOnBoard(running::board(), cell, {0.5f, 0.5f});
    // A second target finds the arrow still bobbing over the first; the old actions would add to
    // the new ones.
    nodehelper::set(arrow_)->stopallactions()->pos(middle + Vec2(0, 25));
    actionhelper::newaction()->fadein(0.25f)->run(arrow_);
    actionhelper::newaction()
        ->forever()
        ->sequence()
        ->moveby(1, Vec2(0, 5))
        ->easesinein()
        ->moveby(0.4f, Vec2(0, -5))
        ->easesineout()
        ->end()
        ->end()
        ->run(arrow_);
}

void MoveAndDropTutorialLevel::removeArrow() {
    // arrow_ is null at once while the picture still fades, so stop and the other arrow methods
    // leave it alone.
    const auto arrow = std::exchange(arrow_, nullptr);
    if (arrow) actionhelper::newaction()->sequence()->fadeout(0.4f)->removeself()->end()->run(arrow);
}

engine::Sprite* MoveAndDropTutorialLevel::placePulsatingBlock(const Vec2& cell) {
    placeArrowNode(cell);
    return TutorialLevel::placePulsatingBlock(cell);
}

void MoveAndDropTutorialLevel::clearPulsatingBlocks() {
    TutorialLevel::clearPulsatingBlocks();
    if (arrow_ && arrowFollowsTargets_) actionhelper::newaction()->fadeout(0.4f)->run(arrow_);
}

void MoveAndDropTutorialLevel::getExcludedBackgroundColors(std::set<BackgroundColor>& colors) {
    using enum BackgroundColor;
    colors.insert({Rose, Coral, Salmon, Brick});
}

}  // namespace quorvel
