/*
 * Moves the game between playing, paused and ended, and opens the screens that belong to each
 * state. A run starts in restartGame and ends through setGameHasEnded, which records its results
 * once, however often it is called. A crash comes in as an event that saves the best score and
 * takes a photo, while the game over screen is asked for separately. Pausing has no flag of its
 * own: the physics world holds that state. bootstrap has to run before the first crash, as it
 * creates the photo's texture and listens for the event.
 */
#include "vashtel/controller/VSHGameplayController.h"

#include "common/services/ServiceSettings.h"
#include "engine/app/Director.h"
#include "engine/base/Dictionary.h"
#include "engine/services/Social.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/persistencehelper.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/planets/Planet.h"
#include "vashtel/model/planets/PlanetPassage.h"
#include "vashtel/model/progress/CoinManager.h"
#include "vashtel/model/progress/ProgressManager.h"
#include "vashtel/model/progress/VSHAppSession.h"
#include "vashtel/model/ship/GravityShip.h"
#include "vashtel/model/sounds/soundhelper.h"
#include "vashtel/model/themes/themeshelper.h"
#include "vashtel/model/walls/VSHCollisionWorld.h"
#include "vashtel/model/walls/WallShredManager.h"
#include "vashtel/view/Running.h"
#include "vashtel/view/VSHGameplayCamera.h"
#include "vashtel/view/VSHGameplayScene.h"
#include "vashtel/view/effects/CandyExplodeEffect.h"
#include "vashtel/view/effects/CrashEffect.h"
#include "vashtel/view/effects/RunOpening.h"
#include "vashtel/view/help/HelpLayer.h"
#include "vashtel/view/help/ObstacleTutorialLayer.h"
#include "vashtel/view/hud/ClockMeter.h"
#include "vashtel/view/hud/JuiceBar.h"
#include "vashtel/view/hud/SlotMachine.h"
#include "vashtel/view/hud/TouchFeedbackWidget.h"
#include "vashtel/view/screens/GameplayGameoverLayer.h"
#include "vashtel/view/screens/GameplayMenuLayer.h"
#include "vashtel/view/screens/GameplayPauseLayer.h"
#include "vashtel/view/screens/LevelAdvanceLayer.h"
#include "vashtel/view/screens/ModalMessageLayer.h"
#include "vashtel/view/shop/CharacterPanel.h"
#include "vashtel/view/shop/ShopButtons.h"
#include "vashtel/view/shop/ThemePanel.h"

#include <algorithm>

namespace vashtel {

using muvex::EventDispatcher;
using muvex::persistencehelper;

namespace {

JuiceBar* levelBar() { return running::scene()->getJuiceBar(); }

// The level index goes along as text, read from the bar at the time of the call.
void logLevelEvent(const char* name) {
    engine::Social::get().logEvent(name, {{"value", std::to_string(levelBar()->getLevelIndex())}});
}

void playWoosh() { muvex::audiohelper::playpath(soundhelper::wooshInRollout, false); }

// Gives null for a planet that no passage leads to, which ends the walk in showLevelAdvance.
Planet* planetBefore(Planet* planet) {
    PlanetPassage* passage = planet->getBackwardPlanetPassage();
    return passage ? passage->getStartPlanet() : nullptr;
}

}  // namespace

// These ids are handed out during static initialisation, so code that runs before main in another
// file can't rely on them.
int VSHGameplayController::ON_PAUSE_GAME = EventDispatcher::registerEventName();
int VSHGameplayController::ON_UNPAUSE_GAME = EventDispatcher::registerEventName();
int VSHGameplayController::EVENT_GAMEPLAY_PAUSECHANGED = EventDispatcher::registerEventName();
// The event belongs to Flow, and the controller inherits it: both class names lead to this one
// variable.
int Flow::EVENT_TOGGLE_GAME_ENDED = EventDispatcher::registerEventName();

VSHGameplayController::VSHGameplayController() = default;

// The crash listener holds a bare pointer to this controller. Left registered, it would be called
// on a destroyed object at the next crash.
VSHGameplayController::~VSHGameplayController() { EventDispatcher::deleteListeners(this); }

void VSHGameplayController::bootstrap() {
    const Size window = engine::Director::get().getWinSize();
    // Rounded down to whole pixels: a width of 750.5 gives 750. The one texture is used again for
    // each crash.
    photoSnap_ = engine::RenderTexture::create(std::floor(window.width), std::floor(window.height));
    opening_ = RunOpening::create();
    // The order matters: the photo is taken before the crash effect is shown, so the effect isn't
    // in the picture.
    EventDispatcher::registerListener(Ship::EVENT_SHIP_DESTROYED, this, [this](muvex::Event*) {
        keepBestScore(running::model()->getProgressManager()->getCurrentSequence());  // the game over comes later
        takePhotoSnap();
        CrashEffect::show(running::model()->getShip());
    });
}

// --- A run ---

void VSHGameplayController::restartGame() {
    // The model is told whether the last run had ended, so the flag may be cleared only after this
    // call. A restart out of a running game passes false.
    running::model()->restartGame(gameHasEnded_);
    running::scene()->restartGame();
    setGameHasEnded(false);
}

void VSHGameplayController::showNewGame() {
    setGamePaused(true);
    // The restart is scheduled with a delay of 0 instead of being called here, and the game stays
    // paused with its controls disabled until it comes. It then resumes before restarting.
    const auto start = [this] {
        setGamePaused(false);
        restartGame();
    };
    pending_.schedule(nullptr, start, 0);
    running::model()->disableControls();
}

// Everything that moves on its own has to be switched here together, or it would go on behind a
// pause screen. Calling it twice with the same value is harmless, but sends the event twice.
void VSHGameplayController::setGamePaused(bool paused) {
    running::physics()->setRunning(!paused);
    running::camera()->setRunning(!paused);
    running::scene()->getClockMeter()->setPaused(paused);
    // The reels of a run that is left go away behind the menu.
    Node* reels = levelBar()->getSlotMachine();
    // After the end of a run the reels keep turning even when paused is true. Only a pause within
    // a run stops them.
    paused && !gameHasEnded_ ? reels->pause() : reels->resume();
    running::model()->setGamePaused(paused);
    running::scene()->getTouchFeedback()->setEnabled(!paused);
    EventDispatcher::dispatchEvent(EVENT_GAMEPLAY_PAUSECHANGED, engine::BoolObject::create(paused));
}

// Reads the physics world, so switching that directly would also change what counts as paused.
bool VSHGameplayController::isGamePaused() const { return !running::physics()->getRunning(); }

void VSHGameplayController::togglePause() { setGamePaused(!isGamePaused()); }

void VSHGameplayController::setGameHasEnded(bool ended) {
    // The old value is needed below, so that a second call with true doesn't add the same run to
    // the totals again.
    const bool hadEnded = std::exchange(gameHasEnded_, ended);
    if (ended) {
        running::model()->getShip()->setMotionStreakActive(false);
        themeshelper::setLockRandomSelection(false);
        if (!hadEnded) recordRun();
    } else {
        // By then the ship has jumped to its start, which would have drawn a trail across the sky.
        const auto showTrail = [this] {
            // Both conditions are checked when the half second is over, as the run may have ended
            // or the ship crashed meanwhile. The ship is fetched then too, not kept from before.
            Ship* ship = running::model()->getShip();
            if (!gameHasEnded_ && !ship->isDestroyed()) ship->setMotionStreakActive(true);
        };
        pending_.schedule(nullptr, showTrail, 0.5f);
    }
    EventDispatcher::dispatchEvent(EVENT_TOGGLE_GAME_ENDED, engine::BoolObject::create(ended));
}

// Circles add up over all runs, while the combo keeps its maximum: 200 circles and a run of 35
// make 235, but a best combo of 12 stays 12 after a run with 9. The combo is reset last, once its
// highest value has been read.
void VSHGameplayController::recordRun() {
    auto* model = running::model();
    persistencehelper::key(model->getCirclesPassedPersistenceKey())
        ->deltaint(model->getProgressManager()->getCurrentSequence());
    persistencehelper::key(model->getBestComboPersistenceKey())
        ->setifgreater(model->getWallShredManager()->getHighestCombo());
    // The coins are taken from the run as they are added to the total, so they go over in one
    // step.
    model->getCoinManager()->addCoins(model->takeRunCoins());
    persistencehelper::flush();
    model->resetCombo();
}

bool VSHGameplayController::setPendingMethodCall(bool pending) {
    // Starting from false, a first call with true returns true and a second returns false. A call
    // with false then makes room for the next crash.
    return std::exchange(pendingMethodCall_, pending) != pending;
}

void VSHGameplayController::showGameOver(GameOverReason reason, engine::Ref* sender) {
    logLevelEvent("Level Game Over");
    // Several causes can ask for a game over in the same run; the first one decides the reason
    // shown.
    if (gameHasEnded_) return;
    setGameHasEnded(true);
    int score = 0, best = 0;
    saveAndGetScores(score, best);

    auto* screen = GameplayGameoverLayer::create();
    screen->setScore(score, best);
    running::scene()->addChild(screen, level::SCREEN);
    // The reason is set last, when the screen has its scores and is part of the scene.
    screen->setReason(reason, sender);
}

// Overwrites both arguments. It also counts one more play, so call it once per run.
void VSHGameplayController::saveAndGetScores(int& score, int& best) {
    score = running::model()->getProgressManager()->getCurrentSequence();
    best = keepBestScore(score);
    persistencehelper::key(running::model()->getTimesPlayedPersistenceKey())->deltaint(1)->flush();
}

int VSHGameplayController::keepBestScore(int score) {
    // Levels beyond the last share its entry, so the index never exceeds LAST_LEVEL.
    const int index = std::min(levelBar()->getLevelIndex(), VSHAppSession::LAST_LEVEL);  // only missions go by it
    const int key = running::model()->getBestScorePersistenceKey();
    const int best = persistencehelper::key(key)->index(index)->getint();
    // An equal score writes nothing: with a best of 40, a score of 40 just returns 40, and 41 is
    // stored. That is why a crash and the game over after it can both come through here.
    if (best >= score) return best;
    persistencehelper::key(key)->index(index)->setint(score)->flush();
    return score;
}

void VSHGameplayController::showLevelAdvance() {
    logLevelEvent("Level Complete");
    // Ending the run comes first: it records the totals. The scores fetched below are not shown;
    // the call is there for what it saves.
    setGameHasEnded(true);
    running::scene()->getTouchFeedback()->setEnabled(false);
    int score = 0, best = 0;
    if (levelBar()->getLevelIndex() > 0) saveAndGetScores(score, best);  // the lesson isn't counted
    persistencehelper::key(Key::MissionNumber)->deltaint(1)->flush();
    muvex::audiohelper::playpath(soundhelper::levelup, false);

    // The last planet closes round the ship, and the way that led here goes.
    Planet* last = running::model()->getClosestPlanet(running::model()->getShip());
    // Without a planet there is nothing left to tidy up, and by now the results are stored.
    if (!last) return;
    last->createPlanetBorder(true);
    // The planets are gathered first and switched off only after the walk, which still needs their
    // passages to get from one to the one before. The references keep them alive in between.
    std::vector<muvex::AtomicRef<Planet*>> passed;
    for (Planet* planet = planetBefore(last); planet && planet->isActive(); planet = planetBefore(planet)) {
        // With a maximum sequence of 20, planets 19 and 18 go but a planet 20 stays. The last
        // planet is never among them, as the walk starts before it. An inactive planet ends the
        // walk.
        if (planet->getSequence() < levelBar()->getMaxSequence()) passed.emplace_back(planet);
    }
    for (const auto& planet : passed) planet->setActive(false);
}

bool VSHGameplayController::isAllMissionsDone() const {
    return persistencehelper::key(Key::AllMissionsComplete)->getbool();
}

void VSHGameplayController::setShipIndex(int index) {
    running::model()->getShip()->setShipIndex(index);
    EventDispatcher::dispatchEvent(Ship::EVENT_SHIP_INDEX_CHANGED, engine::IntObject::create(index));
}

// --- Screens ---

// Only a run can be paused: every other screen would go on, and start play, behind the pause.
bool VSHGameplayController::pauseRun() {
    // A full bar means that the level is done even if the run hasn't been ended yet. Touch is off
    // while the game is already paused, so a second pause can't be stacked on the first.
    if (gameHasEnded_ || levelBar()->isFull() || !running::scene()->getTouchFeedback()->isEnabled()) return false;
    showPause();
    return true;
}

void VSHGameplayController::showPause() {
    // Between a crash and its game over a pause screen would get in the way of the one to come.
    if (pendingMethodCall_) return;
    setGamePaused(true);
    running::scene()->addChild(GameplayPauseLayer::create(), level::SCREEN);
}

void VSHGameplayController::showMenu() {
    setGamePaused(true);
    running::scene()->hideMessage();
    running::scene()->addChild(GameplayMenuLayer::create(), level::SCREEN);
}

void VSHGameplayController::showReward(FortuneWheelReward* reward) {
    running::scene()->hideMessage();
    auto* panel = LevelAdvanceLayer::create(reward);
    panel->rollIn();
    // The effect gets this to call later, so it holds a counted reference to the panel instead of
    // a bare pointer.
    const auto present = [panel = muvex::AtomicRef<LevelAdvanceLayer*>(panel)] { panel->presentPrize(); };
    auto* coin = CandyExplodeEffect::create(6, 16, present);
    // The coin is lowered by the distance the panel gives, so that it lines up with the place of
    // the prize.
    coin->setPositionY(-panel->prizeDrop(30));
    running::scene()->addChild(coin, level::CANDY);
}

engine::Node* VSHGameplayController::showThemeSelection() {
    playWoosh();
    return ThemePanel::create()->open();
}

engine::Node* VSHGameplayController::showCharacterSelection() {
    playWoosh();
    return CharacterPanel::create()->open();
}

void VSHGameplayController::showHelp(const Vec2&, GameMode mode) {
    playWoosh();
    // The position is ignored, and a mode without cards opens no layer.
    const auto cards = HelpLayer::getFunctionsForGameMode(mode);
    if (!cards.empty()) HelpLayer::create(cards)->open();
}

void VSHGameplayController::showGeneralHelp() {
    playWoosh();
    ObstacleTutorialLayer::show()->addGeneralDescription();
}

void VSHGameplayController::showObstacleTutorial(ObstacleType type) {
    ObstacleTutorialLayer::show()->addObstacleDescription(type);
}

engine::Node* VSHGameplayController::showModalOkMessage(const std::string& text) {
    setGamePaused(true);
    // Play resumes through the callback given to the screen, which needs this controller to be
    // alive when it is called.
    auto* screen = ModalMessageLayer::create(text, [this] { setGamePaused(false); });
    running::scene()->addChild(screen, level::MODAL);
    return screen;
}

// --- Pieces of screens ---

engine::Node* VSHGameplayController::createStoreButton() { return shop::createStoreButton(); }
engine::Node* VSHGameplayController::createCharacterSelectionButton() { return shop::createCharacterSelectionButton(); }
engine::Node* VSHGameplayController::createThemeSelectionButton() { return shop::createThemeSelectionButton(); }

// The count is passed as a function, not as a number, so it can be asked for again after it has
// changed.
engine::Node* VSHGameplayController::createButtonWithCountAndListener(int event, std::function<int()> count) {
    return shop::createDialWithCount(event, std::move(count));
}

void VSHGameplayController::createCountBubble(Node* node, int event, std::function<int()> count, const Vec2& place,
                                              bool wiggle) {
    shop::addCountBubble(node, event, std::move(count), place, wiggle);
}

engine::Node* VSHGameplayController::addCoinWidget(Node* layer) { return shop::addCoinWidget(layer); }
engine::Node* VSHGameplayController::createCloseButton(std::function<void()> onClose) {
    return Panel::createCloseButton(std::move(onClose));
}
engine::Node* VSHGameplayController::createCloseRolloutButton(engine::Layer* layer) {
    return Panel::createCloseRolloutButton(layer);
}
void VSHGameplayController::runTransitionInAnimation(Node* node, float delay) { dress::popIn(node, delay); }
void VSHGameplayController::runTransitionOutAnimation(Node* node, float delay, bool remove) {
    dress::popOut(node, delay, remove);
}

// --- The photo of a crash ---

void VSHGameplayController::takePhotoSnap() {
    // The slot machine is kept out of the picture and afterwards gets back the visibility it had,
    // so one that was hidden stays hidden.
    Node* slotMachine = levelBar()->getSlotMachine();
    const bool wasVisible = slotMachine->isVisible();
    slotMachine->setVisible(false);
    photoSnap_->begin();
    // Draws the whole scene once more, into the texture, because it stands between begin and end.
    running::scene()->visit();
    photoSnap_->end();
    photoSnapTaken_ = true;
    slotMachine->setVisible(wasVisible);
}

// Gives null until the first crash has been photographed, so callers have to check.
engine::Sprite* VSHGameplayController::getPhotoSnap(const engine::Rect& part) {
    if (!photoSnapTaken_) return nullptr;
    // An empty rectangle asks for the default, 250 by 250 around the middle. The origin of the
    // rectangle means the centre of the wanted part here, not its corner.
    const Vec2 middle = Vec2(photoSnap_->getSprite()->getContentSize()) / 2;
    const engine::Rect wanted = part == engine::Rect() ? engine::Rect(middle, {250, 250}) : part;

    auto* crop = engine::RenderTexture::create(std::floor(wanted.size.width), std::floor(wanted.size.height));
    // Turns the centre into a corner, measured from the middle of the photo. For a photo of 640 by
    // 1136, a part of 100 by 100 centred at (200, 300) gives (-170, -318), and the default gives
    // (-125, -125).
    crop->setOrigin(wanted.origin - Vec2(wanted.size) / 2 - middle);
    // Cleared to opaque black, so a part that reaches beyond the photo gets black edges.
    crop->beginWithClear(0, 0, 0, 1);
    photoSnap_->visit();
    crop->end();
    auto* photo = engine::Sprite::createWithTexture(crop->getTexture());
    // The rows of a render texture run the other way from those of a sprite, so without this the
    // photo would be upside down.
    photo->setFlippedY(true);
    return photo;
}

// --- Sharing ---

bool VSHGameplayController::canShare() const { return common::ServiceSettings::has("SharePage"); }
// Opens the same setting that canShare looks for, so ask that first.
void VSHGameplayController::share() { common::ServiceSettings::open("SharePage"); }

}  // namespace vashtel
