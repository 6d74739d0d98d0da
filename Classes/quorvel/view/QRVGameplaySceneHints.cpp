// The two buttons that help: one lets the autopilot finish the shape, the other repeats the player's last way there.

#include "common/view/buttons/Allure.h"
#include "engine/scene/ProgressTimer.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/model/events/EventScheduler.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/modes/MissionGameMode.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/boxes/SolvingBox.h"
#include "quorvel/view/buttons/Buttons.h"
#include "quorvel/view/flow/BoxFlow.h"
#include "quorvel/view/flow/HintStock.h"
#include "quorvel/view/flow/LevelFlow.h"
#include "quorvel/view/flow/LevelWishes.h"

namespace quorvel {

using muvex::actionhelper;
using muvex::nodehelper;

namespace {

// The button is found by this name among the scene's children, so clearing the name is enough to
// make getReplayHintButton() forget it.
constexpr const char* REPLAY_BUTTON = "repeatMoveButton";

// Gives null when there is no mode or when it is of another kind, so callers have to check.
MissionGameMode* mission() { return dynamic_cast<MissionGameMode*>(running::mode()); }

// Null outside a mission, and whatever the mission gives inside one, so null must be expected here
// too.
GameLevelStageMovesIterator* recordedMoves() { return mission() ? mission()->getMovesIterator() : nullptr; }

// Asks the solving box to do the work. If it reports failure, the offer of more hints is put off
// through the scheduler, and its conditions are looked at only when it runs: the game must still
// be running and the stock must be at zero.
void useHint() {
    const auto offerMore = [] {
        if (running::isRunning() && flow::hints()->getCount() == 0) flow::boxes()->showHintOptionsLayer();
    };
    SolvingBox::showForHint([offerMore](bool solved) {
        if (!solved) muvex::EventScheduler::scheduleFunction(offerMore, 0);
    });
}

// The button stays a child of the scene for the quarter second of its slide, so it is cut off
// first: no name, no clicks, no listeners. Without that it could still react to moves on its way
// out.
void removeReplayButton(engine::Node* button) {
    button->setName("");  // the next stage may have one of its own already
    muvex::buttonhelper::set(button)->disable();
    nodehelper::set(button)->unregisterEventListeners();
    actionhelper::newaction()->sequence()->moveby(0.25f, {0, -50})->removeself()->end()->run(button);
}

// The board tells of the move, and that counts it as used.
void replayNextMove(engine::Node* button, engine::ProgressTimer* ring) {
    // Held by a counted reference, since the move below sets off listeners while this function
    // still needs the iterator.
    const engine::RefPtr<GameLevelStageMovesIterator> moves = recordedMoves();
    MainGameBoard* board = running::board();
    if (!button || !moves || !board) return;

    // The move is only peeked at here. The listener from followMoves() calls next(), and calling
    // it here as well would skip a move.
    board->makeMove(static_cast<BlockSolver::AdvancedByAction>(moves->peek()));
    // Read after the move, so the index has already advanced. With a total of 8 and an index of 2
    // the ring shows 100 * 6 / 8 = 75.
    ring->setPercentage(100 * static_cast<float>(moves->getTotal() - moves->getIndex()) /
                        static_cast<float>(moves->getTotal()));
    // A listener may have removed the button during makeMove(), which leaves it without its name.
    // The comparison keeps the removal from being started twice.
    if (!moves->hasNext() && button->getName() == REPLAY_BUTTON) removeReplayButton(button);
    muvex::EventDispatcher::dispatchEvent(QrvEvent::ON_REPLAY_HINT_USED);
}

// The button stays while the player follows the recorded way.
void followMoves(engine::Node* button) {
    using Action = BlockSolver::AdvancedByAction;
    // Pairs the event of each board move with the code that the iterator gives for it.
    const std::pair<int, Action> moves[] = {{QrvEvent::ON_BOARD_MOVE_BLOCK_LEFT, Action::MoveLeft},
                                            {QrvEvent::ON_BOARD_MOVE_BLOCK_RIGHT, Action::MoveRight},
                                            {QrvEvent::ON_BOARD_DROP_BLOCK_UP, Action::DropUp},
                                            {QrvEvent::ON_BOARD_DROP_BLOCK_DOWN, Action::DropDown}};
    for (const auto& [event, action] : moves) {
        // Runs for the player's own moves as well as the replayed ones, so both use up the record.
        // The first move that differs from it, or a missing record, takes the button away.
        const auto onMove = [button, code = static_cast<int>(action)](muvex::Event*) {
            auto* recorded = recordedMoves();
            if (!recorded || recorded->next() != code) removeReplayButton(button);
        };
        nodehelper::set(button)->registerEventListener(event, onMove, true);
    }
    nodehelper::set(button)->registerEventListener(
        QrvEvent::ON_LEVEL_UNLOADED, [button](muvex::Event*) { removeReplayButton(button); }, true);
}

}  // namespace

// --- Solving a shape ---

bool QRVGameplayScene::isHintOffered() {
    // The wishes may be null, which counts as no offer.
    LevelWishes* wishes = flow::levelWishes();
    return !flow::levels()->isNotPlaying() && flow::hints()->isEnabled() && wishes && wishes->showAutosolveHint();
}

engine::Node* QRVGameplayScene::createHintButton(bool notifyAtOnce, float width) {
    auto* button = muvex::spritehelper::newsprite("hintBubble.png")->stw(width)->get();
    common::beckon(button);

    // Called with the stock of hints. The old sparkle is taken off on each call, and a count of
    // zero puts none back.
    const auto showStock = [this, button, width](int count, float) {
        common::showStock(button, width, count);
        nodehelper::set(button)->removechild("sparkle");
        if (count != 0) Buttons::addSparkleEffect(button, true);
        if (button == hintButton_) refreshHintButtonVisibility(button);  // the one in the reward box stays
    };
    flow::hints()->registerAvailabilityListener(button, showStock, notifyAtOnce);
    muvex::buttonhelper::callback(useHint);
    muvex::buttonhelper::set(button)->setsimplepopout();
    return button;
}

// An offered hint isn't enough: outside a mission, or in an iterative stage, the button stays
// hidden.
void QRVGameplayScene::refreshHintButtonVisibility(engine::Node* button) {
    MissionGameMode* mode = mission();
    button->setVisible(isHintOffered() && mode && !mode->isCurrentStageIterative());
}

// Shows the button without asking the conditions of refreshHintButtonVisibility(). hintButton_
// must have been set before.
void QRVGameplayScene::showHintReadyMessage() { hintButton_->setVisible(true); }

// --- Repeating a way ---

engine::Node* QRVGameplayScene::getReplayHintButton() { return getChildByName(REPLAY_BUTTON); }

// Does nothing when a button is already there or no recorded move is left, so it may be called
// repeatedly.
void QRVGameplayScene::showReplayHintButton() {
    const auto* moves = recordedMoves();
    if (getReplayHintButton() || !moves || !moves->hasNext()) return;

    auto* ring = engine::ProgressTimer::create(muvex::spritehelper::newsprite("smallCircle.png")->getsprite());
    ring->getSprite()->setColor(engine::rgb(0x6B7D8B));
    ring->setPercentage(100);

    // The button doesn't exist yet when this is made, so it is looked up at each click. The ring
    // can be captured directly, as it becomes the button's child below.
    const auto onClick = [this, ring] { replayNextMove(getReplayHintButton(), ring); };
    const engine::ColorRgb color = engine::rgb(0x617281);
    engine::Node* button = Buttons::createExcrudedButton({30, 30}, color, onClick, false);
    nodehelper::set(button)->name(REPLAY_BUTTON)->add(this)->posr({1, 0})->addpos({-30, 30});

    nodehelper::set(ring)->add(button)->center(button)->stw(26);
    muvex::spritehelper::newsprite("repeatMoveButtonIcon.png")->add(button)->stw(26)->center(button);
    muvex::labelhelper::newlabel(13, muvex::stringhelper::get("level", "redo"))
        ->add(button)
        ->center(button)
        ->x(60)
        ->opacity(0);
    followMoves(button);
}

}  // namespace quorvel
