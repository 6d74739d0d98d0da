/*
 * Leads from the menu through a game to its result and on to the next one. A game consists of a
 * GameplayScreen and a Level working on the shared model and grid layer, and destroyLevel() takes
 * it down before another begins. Screens over a game are registered with holdTheGameUnder(), and
 * as long as one is open, pausing and the game's buttons do nothing. Scores and settings go into
 * progress_, which also decides between the tutorial and a full game.
 */
#include "fennoway/controller/Controller.h"

#include "engine/services/Social.h"
#include "fennoway/Mvc.h"
#include "fennoway/view/screens/AbortConfirmation.h"
#include "fennoway/view/screens/HelpPage.h"
#include "fennoway/view/screens/IntroScreen.h"
#include "fennoway/view/screens/MenuScreen.h"
#include "fennoway/view/screens/PauseScreen.h"
#include "fennoway/view/screens/PlainResultScreen.h"
#include "fennoway/view/screens/ResultScreen.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/controller/input/BackKey.h"
#include "muvex/utils/Assertion.h"
#include "shapes/progress/ModeButton.h"

namespace fennoway {

using muvex::audiohelper;

namespace {

constexpr int BG_COLORS[] = {0x413F7F, 0xFCE461, 0x79347A, 0x383838, 0x0C2F93,
                             0x414141, 0x396614, 0xB54D1A, 0xE6D513, 0x134FE6};

}  // namespace

// Closing the overlays here runs their handlers while the members they use still exist.
Controller::~Controller() { destroyLevel(); }

bool Controller::init() {
    adListener_.emplace(common::ADListener::Settings{.cached = {"banner", common::Interstitial::PLACEMENT}});
    progress_.music.restore();
    progress_.sounds.restore();
    Mvc::gridLayer()->attach(Mvc::model(), this);
    // The comma runs pause() first and then answers whether anything lies over the game, be it the
    // new pause screen or an older one. With neither a game nor an overlay the answer is false.
    muvex::backkey::pauses(Mvc::gridLayer(), [this] { return pause(), isOverlayOpen(); });
    Mvc::gridLayer()->setNightMode(progress_.nightModeEnabled.get());
    createMenuScene();
    return true;
}

// A game

void Controller::createGameplayWithAdsScene(int seconds) {
    closeMenu();
    destroyLevel();
    // The count is logged before it is raised, so it tells how many games were started before this
    // one.
    engine::Social::get().logEvent("Game Started " + std::to_string(progress_.gameStartCount.get()));
    progress_.gameStartCount.set(progress_.gameStartCount.get() + 1);

    // Read before play, since keepResult() raises the saved best score and the old value would be
    // gone by the time of the result.
    bestScoreSoFar_ = progress_.bestScore.get();

    GridLayer* layer = Mvc::gridLayer();
    // Wraps a button's action so that the test is made at each tap, not when the button is
    // created. Taps during a move or under an overlay are dropped without a click sound.
    const auto betweenTurns = [this, layer](std::function<void()> open) {
        return [this, layer, open = std::move(open)] {
            if (!layer->isInputEnabled() || isOverlayOpen()) return;
            playClickSound();
            open();
        };
    };
    GameplayScreen* screen = GameplayScreen::create({.pause = betweenTurns([this] { createPauseScene(); }),
                                                     .help = betweenTurns([this] { createTutorialScene(1); })});
    gameplayScreen_ = screen;
    layer->addChild(screen);
    layer->setBoardRect(screen->getPlayArea());
    layer->setScoreLabel(screen->getScoreLabel());
    layer->setTimeLabel(screen->getTimeLabel(), seconds);
    // The length alone picks the kind of level: 60 seconds make a tutorial, and other lengths make
    // a normal game.
    seconds == TUTORIAL_SECONDS ? createTutorialLevel() : createLevel();

    layer->runLater(0.5f, [this, layer] {
        // The exchange lets the music start with the first game only; later games find the flag
        // set and leave the loop running.
        if (!std::exchange(musicStarted_, true)) audiohelper::playmusic("audio/AmbientTechno.wav", true)->volume(0.5f);
        layer->startTimer();
    });
}

void Controller::replaceLevel(LevelType type) {
    // Old and new level share one model and one grid layer, so the old one is let go before the
    // new one sets them up.
    level_.reset();
    // The second part of the voice clears firstPlay, after which the menu starts full games
    // instead of the tutorial.
    const TutorialState::Voice voice{&notifications_, [this] { progress_.firstPlay.set(false); }};
    level_ = Level::create(type, Mvc::model(), Mvc::gridLayer(), voice);
}

// The loop relies on close() running the handler from holdTheGameUnder() at once, since that is
// what takes the overlay out of overlays_. Without it the loop wouldn't end.
void Controller::destroyLevel() {
    while (!overlays_.empty()) overlays_.back()->close();
    level_.reset();
    if (const auto screen = std::exchange(gameplayScreen_, nullptr)) screen->removeFromParent();
}

void Controller::handleCompleteGame(int score) {
    createGameplayWithAdsScene(GAME_SECONDS);
    engine::Social::get().logEvent("Game Complete", {{"value", std::to_string(score)}});
}

void Controller::pause() {
    if (level_ && !Mvc::gridLayer()->isEnding()) createPauseScene();
}

// Screens

void Controller::createMenuScene() {
    // A second menu would replace the first in menu_ and leave it in the scene, out of reach of
    // closeMenu().
    if (!muvex::Assertion::make(!menu_)) return;
    // firstPlay is read when the player starts, not when the menu opens.
    menu_ = MenuScreen::open(
        [this] { createGameplayWithAdsScene(progress_.firstPlay.get() ? TUTORIAL_SECONDS : GAME_SECONDS); });
}

void Controller::closeMenu() {
    // The local reference keeps the menu alive while it is removed, which matters because its own
    // start button leads here.
    if (const auto menu = std::exchange(menu_, nullptr)) menu->removeFromParent();
}

// An overlay must come through here to count in isOverlayOpen() and to be closed along with the
// game.
void Controller::holdTheGameUnder(Screen* overlay) {
    overlays_.pushBack(overlay);
    overlay->whenClosed([this, overlay] { overlays_.eraseObject(overlay); });
}

void Controller::createPauseScene() {
    if (isOverlayOpen()) return;
    // The screen asks whether sound is on, the switch stores whether it is muted, so both reading
    // and writing turn the value round.
    const auto toggleOf = [](common::MuteSwitch mute) {
        return PauseScreen::Toggle{[mute] { return !mute.isMuted(); }, [mute](bool on) { mute.setMuted(!on); }};
    };
    const auto setNightMode = [this](bool on) {
        Mvc::gridLayer()->setNightMode(on);
        // The tutorial's colours are refreshed after the layer has switched, so that they can
        // follow the new mode.
        if (level_ && level_->getTutorial()) level_->getTutorial()->refreshColors();
        progress_.nightModeEnabled.set(on);
    };
    holdTheGameUnder(PauseScreen::open({
        .help = [this] { createTutorialScene(1); },
        .abort = [this] { confirmAbort(); },
        .sound = toggleOf(progress_.sounds),
        .music = toggleOf(progress_.music),
        .nightMode = {[] { return Mvc::gridLayer()->isNightModeEnabled(); }, setNightMode},
        .vibration = {[this] { return isVibrationEnabled(); }, [this](bool on) { setVibrationEnabled(on); }},
    }));
}

Screen* Controller::createAbortConfirmation(const std::function<void(bool)>& answer) {
    Screen* question = AbortConfirmation::open(answer);
    holdTheGameUnder(question);
    return question;
}

void Controller::confirmAbort() {
    // A no leaves the game and any pause screen as they were. A yes closes these through
    // destroyLevel() before the menu appears.
    createAbortConfirmation([this](bool yes) {
        if (!yes) return;
        destroyLevel();
        if (!menu_) createMenuScene();
    });
}

// Each page's handler opens the next one and passes onDone along, so a call with page 1 walks
// through to HelpPage::COUNT, and only the last page calls onDone.
void Controller::createTutorialScene(int page, const std::function<void()>& onDone) {
    holdTheGameUnder(HelpPage::open(page, [this, page, onDone] {
        if (page < HelpPage::COUNT) return createTutorialScene(page + 1, onDone);
        if (onDone) onDone();
    }));
}

void Controller::endLesson() {
    if (level_ && level_->getTutorial()) level_->getTutorial()->fallSilent();
}

void Controller::keepResult(int score, int combo) {
    progress_.bestScore.raiseTo(score);
    progress_.bestCombo.raiseTo(combo);
}

void Controller::createImprovedCompleteScene(int score, int combo, const std::string& title) {
    endLesson();
    // The ad is asked for a second later, when the result screen, opened further down in this
    // call, is already there.
    pending_.schedule(
        nullptr, [this] { showAd(); }, 1);
    keepResult(score, combo);
    // A record is judged against the best score from before the game. With an old best of 500 and
    // a score of 700, the saved best is 700 by now, and 700 > 700 would miss it.
    const ResultScreen::Result result{
        title, score, progress_.bestScore.get(), combo, progress_.bestCombo.get(), score > bestScoreSoFar_};
    ResultScreen* screen = ResultScreen::open(result, [this, score] { handleCompleteGame(score); });
    holdTheGameUnder(screen);
    // The chest gives night mode, so it is offered only while that is off, and no more once it has
    // been opened.
    if (!progress_.chestOpened.get() && !Mvc::gridLayer()->isNightModeEnabled())
        screen->offerChest([this] { openChest(); });
    // If a result is shown again without a new game, the same score no longer counts as a record.
    bestScoreSoFar_ = progress_.bestScore.get();
}

// A taste of the night: only the pause screen's switch is remembered.
void Controller::openChest() {
    progress_.chestOpened.set(true);
    Mvc::gridLayer()->setNightMode(true);
    showNotification("Night Mode Activated!", 3);
}

void Controller::createCompleteScene() {
    const int score = Mvc::gridLayer()->getScore().getPoints();
    // The clock is read now and the answer copied into the handler, so it doesn't depend on what
    // the clock holds when the screen is left.
    const bool wasFirstGame = Mvc::gridLayer()->getClock().getTotalSeconds() == TUTORIAL_SECONDS;
    holdTheGameUnder(PlainResultScreen::open(
        score, [=, this] { wasFirstGame ? createShortIntroScene() : handleCompleteGame(score); }));
}

void Controller::createShortIntroScene() {
    destroyLevel();
    IntroScreen::openShortIntro([this] {
        // The menu may still be open underneath, and createMenuScene() refuses to open a second
        // one.
        closeMenu();
        createMenuScene();
    });
}

void Controller::createGameplayIntroScene(const std::string& text) { IntroScreen::openGameplayIntro(text); }

void Controller::showModeButton(engine::Node* parent) {
    const auto enter = [] { Mvc::gridLayer()->setButtonsVisible(true); };
    shapes::ModeButton{career_.getHighestLevelIndex(), getBackgroundColor(), getShapeColor(), "Endless Time Mode!",
                       enter}
        .showOn(parent);
}

// Numbered levels and the endless mode

void Controller::completeLevel() {
    career_.completeLevel();
    audiohelper::play("audio/win.mp3", false, true);
}

engine::ColorRgb Controller::getBackgroundColor() const {
    // The ten colours repeat: level index 12 gives 12 % 10 = 2, which is 0x79347A.
    return rgb(BG_COLORS[career_.getLevelIndex() % std::size(BG_COLORS)]);
}

}  // namespace fennoway
