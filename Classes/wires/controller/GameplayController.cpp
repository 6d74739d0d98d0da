/*
 * Moves the game between menu, run, pause and game over. The state decides which calls count: each
 * screen is opened by a method that first checks it, and every way back into play goes through
 * unpauseGame(), which thaws the clock and, where needed, resets the run. Others learn of these
 * changes through three events. The score itself lives in the scene's score bar, not here.
 */
#include "wires/controller/GameplayController.h"

#include "common/view/screens/Arrival.h"
#include "engine/files/KeyValueStore.h"
#include "engine/scene/Scene.h"
#include "muvex/controller/input/BackKey.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/model/state/GameLevelEvent.h"
#include "muvex/utils/render/ActionUtils.h"
#include "pelkin/Cover.h"
#include "pelkin/LoadingScene.h"
#include "wires/Session.h"
#include "wires/controller/GameDisplay.h"
#include "wires/model/Running.h"
#include "wires/view/screens/PauseGameplayLayer.h"

namespace wires {

using muvex::EventDispatcher;

int GameplayController::EVENT_GAMEPLAY_RESET = EventDispatcher::registerEventName();
int GameplayController::EVENT_PAUSED = EventDispatcher::registerEventName();
int GameplayController::EVENT_UNPAUSED = EventDispatcher::registerEventName();

namespace {

GameplayScene* gameplayScene() { return Session::getInstance()->getScene(); }

}  // namespace

// The listener from bootstrap() is registered under this object, so it has to go with it.
GameplayController::~GameplayController() { EventDispatcher::deleteListeners(this); }

void GameplayController::equip(GameplayModel* model) { model->setDisplay(createDisplay()); }

void GameplayController::bootstrap() {
    muvex::GameplayController::bootstrap();
    gameplayScene()->onEntered = [this] { showMenu(); };
    gameplayScene()->onPauseButton = [this] { showPause(); };
    // The callback's result says whether the game is paused now, whether by this key press or
    // before it.
    muvex::backkey::pauses(gameplayScene(), [this] {
        if (!isUnderAWipe()) showPause();
        return state_ == State::Paused;
    });
    // The popup about eggs needs dismissing at a reset only as long as its key is still 0.
    if (engine::KeyValueStore::get().getInt(running::settings().eggHintKey) != 0) return;
    EventDispatcher::registerListener(EVENT_GAMEPLAY_RESET, this, [](muvex::Event*) { dismissPopup("eggPopup"); });
}

void GameplayController::setState(State state) {
    state_ = state;
    // The bird can be steered only while the state is Playing.
    running::model().setSteered(state == State::Playing);
    // Paused leaves the display as it was, so the score stays in sight behind the pause screen.
    if (state != State::Paused) gameplayScene()->setGameplayUiVisible(state == State::Playing);
}

int GameplayController::getScore() const { return gameplayScene()->getScoreBar()->getScore(); }

void GameplayController::incrementScore(int points) {
    if (state_ != State::Playing) return;
    gameplayScene()->getScoreBar()->increment(points);
    // The bar comes first, since listeners read the score from it: the tutorial ends itself that
    // way.
    EventDispatcher::dispatchEvent(muvex::GameLevelEvent::EVENT_SCORE_CHANGED);
    // Passes the new total, not the points just added.
    running::model().onIncrementScore(getScore());
}

// --- Screens ---

bool GameplayController::stopPlaying(State next) {
    // This check makes repeated calls harmless: a second game over in the same run finds the state
    // changed and goes no further.
    if (state_ != State::Playing) return false;
    setState(next);
    gameplayScene()->pauseGameplay();
    return true;
}

void GameplayController::fadeIn(engine::Node* screen) {
    gameplayScene()->addChild(screen, OVERLAY_Z_ORDER);
    // Starts invisible and takes a second to appear.
    screen->setOpacity(0);
    muvex::actionhelper::newaction()->fadein(1)->run(screen);
}

// The new run waits for a tap anyway, and a pause would stop the wipe, which lets no touch through.
bool GameplayController::isUnderAWipe() const {
    const engine::Scene* stage = gameplayScene()->getScene();
    // A wipe may hang in either of two places: the flash on the gameplay scene, the cover on the
    // engine scene that holds it.
    return gameplayScene()->getChildByName(Overlay::FLASH_NAME) ||
           (stage && stage->getChildByName(pelkin::Cover::NAME));
}

void GameplayController::showMenu() {
    // Playing has to be let through because the state starts out as that, and the first menu comes
    // when the scene is entered.
    if (state_ != State::Playing && state_ != State::GameOver && state_ != State::Paused) return;
    if (state_ == State::GameOver) running::model().stopStream();
    // Leaving from the pause gives up a run that never reached its game over.
    if (state_ == State::Paused) running::model().abandonRun();
    running::model().destroyGhostSession();
    setState(State::Menu);
    gameplayScene()->pauseGameplay();
    gameplayScene()->addChild(createMenu([this] { unpauseGame(true); }), OVERLAY_Z_ORDER);
    running::model().setConstantStream(75);
}

void GameplayController::showPause() {
    if (!stopPlaying(State::Paused)) return;
    gameplayScene()->settleScore();  // it would stand still at double size, on the title's foot
    // Before the pause screen is made, so that its fade runs on the second clock. On the game's
    // clock it would stay invisible.
    pauseGameplay();
    fadeIn(PauseGameplayLayer::create([this] { unpauseGame(false); }, [this] { showMenu(); }));
}

void GameplayController::pauseGameplay() {
    pause_.freeze();
    gameplayScene()->getBanners().onPaused();
    EventDispatcher::dispatchEvent(EVENT_PAUSED);
}

GameOverGameplayLayer* GameplayController::createGameOver() { return engine::autoreleased(new GameOverGameplayLayer); }

// May come in the middle of a physics step: no body is touched here.
void GameplayController::showGameOver(bool timeout) {
    if (!stopPlaying(State::GameOver)) return;
    running::model().onGameOver(getScore());
    // Taken from the model now, and given the final score before the layer gets it. There may be
    // none.
    ghost::StateTimeline* timeline = running::model().popTimeline();
    if (timeline) timeline->score = getScore();
    // The order matters to showMenu(): the state is still GameOver when it is called, so it stops
    // the stream, and the wires go only after that.
    const auto toMenu = [this] {
        running::model().getPlayer()->comeRound();
        showMenu();
        running::model().removeWires();
    };
    GameOverGameplayLayer* layer = createGameOver();
    // The layer has only been constructed so far; it gets the timeline before init().
    layer->setStateTimeline(running::model().getLevelSession()->getLevelType(), timeline);
    layer->init({.playAgain = [this] { unpauseGame(true); }, .toMenu = toMenu});
    fadeIn(layer);
    common::answerAfter(layer, 1);
    showOutcome(layer, keepScore(), timeout);
}

GameplayController::Outcome GameplayController::keepScore() {
    const LevelType type = running::model().getLevelSession()->getLevelType();
    // The old record is read before a new one can replace it. With 12 points against a record of 9
    // the outcome is {12, 12, 9}; with 7 points it is {7, 9, 9}. An equal score stores nothing.
    const int score = getScore(), earlierBest = running::model().getRecord(type);
    running::model().stopStream();
    running::model().hideRecord();  // it would lie among the words of the result
    if (score > earlierBest) running::model().setRecord(type, score);
    endGameSession(score);
    return {score, running::model().getRecord(type), earlierBest};
}

void GameplayController::unpauseGame(bool reset) {
    // Kept because the next line overwrites it, and the choice below depends on where the player
    // came from.
    const State before = state_;
    setState(State::Playing);
    // Does nothing after a menu or a game over that no pause came before.
    pause_.thaw();
    gameplayScene()->getBanners().onUnpaused();
    gameplayScene()->unpauseGameplay();
    // Continuing from a pause without a reset meets neither condition, so the run and its score go
    // on.
    if (reset || before == State::GameOver) {
        resetRun(true);
    } else if (before == State::Menu && !running::model().getWiresEnabled()) {
        resetRun(false);
    }
    EventDispatcher::dispatchEvent(EVENT_UNPAUSED);
}

void GameplayController::resetRun(bool newSky) {
    // Sent before the stream and the score are reset, so listeners can still read the old score.
    EventDispatcher::dispatchEvent(EVENT_GAMEPLAY_RESET);
    running::model().resetStream();
    if (newSky) Session::getInstance()->getView()->resetRandomBg();
    gameplayScene()->getScoreBar()->setScore(0);
}

void GameplayController::transitionOutAndCallFunc(engine::Node* node, std::function<void()> function, float duration,
                                                  const engine::ColorRgb& color) {
    pelkin::LoadingScene::transitionOutAndCallFunc(node, std::move(function), duration, color, {1, 0});
}

}  // namespace wires
