/*
 * Takes a level onto the board, through play and off again, as a state machine. loadLevel() builds
 * the mode and transitionGameIn() leads on to Playing; unloadLevel() detaches the control and
 * transitionGameOut() cleans up and returns to None. Both transitions may run a frame later, so
 * they check the state again when their turn comes. setState() is the hub: it also runs the one
 * parked action and lets go of the objects kept alive for the change.
 */
#include "quorvel/controller/QRVGameplayLifecycleManager.h"

#include "engine/base/Dictionary.h"
#include "muvex/model/actions/GameActionManager.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/model/events/EventScheduler.h"
#include "quorvel/QRVGameplaySession.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/controller/Running.h"
#include "quorvel/controller/lessons/QrvGameLevel.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/levels/BoardGameLevelDefinition.h"
#include "quorvel/model/modes/MissionGameMode.h"
#include "quorvel/view/QRVGameplayScene.h"

namespace quorvel {

using engine::RefPtr;
using muvex::Assertion;
using muvex::EventDispatcher;

namespace {

using running::scene;

template <typename Source>
void announce(int event, Source source) {
    EventDispatcher::dispatchEvent(event, engine::IntObject::create(static_cast<int>(source)));
}

}  // namespace

QRVGameplayLifecycleManager::QRVGameplayLifecycleManager() = default;
QRVGameplayLifecycleManager::~QRVGameplayLifecycleManager() = default;

void QRVGameplayLifecycleManager::setState(State state) {
    state_ = state;
    // The slot is emptied before the call, because the action may change the state or park itself
    // again. A loadLevel() parked during Playing runs at GameOver, finds the board still taken and
    // waits once more; at None it goes through and calls setState(Loading) from in here.
    if (const auto action = std::exchange(pending_, nullptr)) action();
    kept_.clear();
}

// The action runs at the next setState(), whatever the new state is, so it has to check the state
// itself, as loadLevel() and setSelectingBlockState() do.
void QRVGameplayLifecycleManager::waitForChange(std::function<void()> action) {
    Assertion::make(!pending_);  // the later wish counts
    pending_ = std::move(action);
}

// Transitions wait for the next frame, so that a level never goes while its own code is running.
void QRVGameplayLifecycleManager::runTransition(std::function<void()> transition) {
    // Without deferral the transition runs inside the caller: loadLevel() has then already gone
    // through Playing when it returns.
    if (!running::controller()->areTransitionsDeferred()) {
        transition();
        return;
    }
    muvex::EventScheduler::scheduleFunction(
        [this, transition = std::move(transition)] {
            // By the next frame the session may have ended or been replaced, so the transition
            // runs only if this manager still belongs to the current one.
            const auto* session = QRVGameplaySession::getInstance();
            if (session && session->getController()->getLifecycleManager() == this) transition();
        },
        0, this);
}

bool QRVGameplayLifecycleManager::loadLevel(BoardGameLevelDefinition* definition, GameLevelLoadSource source) {
    if (!Assertion::make(definition != nullptr)) return false;
    if (state_ != State::None) {
        // The RefPtr keeps the definition alive while the request is parked.
        waitForChange([this, definition = RefPtr(definition), source] { loadLevel(definition, source); });
        return false;
    }
    setState(State::Loading);
    definition_ = definition;
    scene()->setViewEnabled(true);
    auto* mode = engine::autoreleased(new MissionGameMode(definition));
    scene()->setGameMode(mode);
    mode->init();
    if (auto* board = scene()->getMainGameBoard()) board->setMoveConstraint(definition->getMoveConstraint());
    runTransition([this, source] { transitionGameIn(source); });
    return true;
}

bool QRVGameplayLifecycleManager::transitionGameIn(GameLevelLoadSource source) {
    // An unload asked for before this frame has set Unloading, and the level then never comes into
    // view.
    if (state_ != State::Loading) return false;
    auto* mode = dynamic_cast<MissionGameMode*>(scene()->getCurrentMode());
    auto* board = scene()->getMainGameBoard();
    if (mode && board) {
        mode->initCurrentStage();
        board->transitionGameIn();
        scene()->transitionGameIn();
    }
    // A block selection parked during Loading runs inside this call, so listeners to the event
    // below may already find SelectingBlock instead of Playing.
    setState(State::Playing);
    announce(QrvEvent::ON_LEVEL_LOADED, source);
    return true;
}

bool QRVGameplayLifecycleManager::unloadLevel(GameLevelUnloadSource source) {
    if (auto* mode = scene()->getCurrentMode()) kept_.pushBack(mode);
    if (auto* board = scene()->getMainGameBoard()) {
        kept_.pushBack(board);
        board->setControl(nullptr);  // or a piece that still falls could win what has ended
    }
    // Written directly because setState() would also clear kept_ at once and so drop the mode and
    // board just put there.
    state_ = State::Unloading;  // what waits for a change waits for the board to be free
    runTransition([this] { transitionGameOut(); });
    // With deferred transitions, listeners hear this while the board is not yet cleaned up;
    // otherwise the cleanup is already done.
    announce(QrvEvent::ON_LEVEL_UNLOADED, source);
    return true;
}

bool QRVGameplayLifecycleManager::transitionGameOut() {
    // Two unloads in one frame schedule this twice; the second finds another state and stops here.
    if (state_ != State::Unloading) return false;
    // Locals are released in reverse order, so the definition, declared first, goes last. The
    // member must be empty before setState(None), where a parked loadLevel() may fill it again.
    const auto definition = std::exchange(definition_, nullptr);  // alive as long as the mode
    const RefPtr<MainGameBoard> board = scene()->getMainGameBoard();
    const RefPtr<GameMode> mode = scene()->getCurrentMode();
    if (board) {
        board->transitionGameOut();
        scene()->transitionGameOut();
    }
    if (mode) mode->cleanupMode();
    QRVGameplaySession::getInstance()->getActionManager()->dropAllActions();
    if (board) board->cleanupBoard();
    scene()->reset();
    // This has to come last: a waiting loadLevel() starts right here and sets its mode on the
    // scene that was just reset.
    setState(State::None);
    return true;
}

bool QRVGameplayLifecycleManager::setSolving(BoardControl* control, bool replace) {
    if (state_ != State::Playing && !(replace && state_ == State::Solving)) return false;
    scene()->getMainGameBoard()->setControl(control);
    setState(State::Solving);
    return true;
}

bool QRVGameplayLifecycleManager::stopSolving() {
    if (state_ != State::Solving) return false;
    scene()->getMainGameBoard()->setDefaultManualControl();
    setState(State::Playing);
    return true;
}

// True can mean that the request is only parked. If the level is unloaded before play begins, the
// parked call finds None and lapses.
bool QRVGameplayLifecycleManager::setSelectingBlockState() {
    if (state_ == State::Loading) {
        waitForChange([this] { setSelectingBlockState(); });
        return true;
    }
    if (state_ != State::Playing) return false;
    scene()->getMainGameBoard()->setControl(nullptr);
    setState(State::SelectingBlock);
    return true;
}

bool QRVGameplayLifecycleManager::stopSelectingBlockState() {
    if (state_ != State::SelectingBlock) return false;
    scene()->getMainGameBoard()->setDefaultManualControl();
    setState(State::Playing);
    return true;
}

bool QRVGameplayLifecycleManager::setGameOver() {
    if (state_ != State::Playing) return false;
    setState(State::GameOver);
    return true;
}

// Unlike setGameOver(), this also accepts Solving, so the autopilot can complete a level but not
// lose it.
bool QRVGameplayLifecycleManager::setLevelCompleted() {
    if (state_ != State::Solving && state_ != State::Playing) return false;
    setState(State::Completed);
    return true;
}

bool QRVGameplayLifecycleManager::isNotPlaying() const {
    return state_ == State::None || state_ == State::Unloading || state_ == State::GameOver ||
           state_ == State::Completed;
}

bool QRVGameplayLifecycleManager::showHints() {
    auto* mode = dynamic_cast<MissionGameMode*>(scene()->getCurrentMode());
    if (state_ != State::Playing || !mode || !mode->getLevel()) return false;
    mode->getLevel()->createShowHintsAction();
    return true;
}

}  // namespace quorvel
