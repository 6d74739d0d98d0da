/*
 * Leads the player from a level to a screen and back. init connects the board with the model and
 * this controller, then deals the career's current level. Restarting, going back, choosing and
 * winning pass through leaveLevel, which freezes the board, releases the level under the
 * transition and then runs the follow-up. That order matters, since createEmptyLevel expects no
 * level to be left. The endless mode ends by another path: an event leads to endEndlessGame, which
 * puts up its screen without a transition.
 */
#include "yabbel/controller/Controller.h"

#include "common/view/effects/Confetti.h"
#include "engine/app/Director.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/Assertion.h"
#include "pelkin/LoadingScene.h"
#include "yabbel/Mvc.h"
#include "yabbel/model/RandomHelper.h"
#include "yabbel/view/screens/GameOverScreen.h"
#include "yabbel/view/screens/LevelCompleteScreen.h"
#include "yabbel/view/screens/LevelSelectScreen.h"
#include "yabbel/view/screens/SettingsDialog.h"

namespace yabbel {

namespace {

// Compared with the career's highest index: at 3 the mode button and the gear are still left out,
// at 4 they appear.
constexpr int LEVELS_BEFORE_THE_HEADER = 4;  // a newcomer's completion screens show nothing else

void putOnStage(engine::Node* screen) { engine::Director::get().getRunningScene()->addChild(screen); }

}  // namespace

// The listener from init captures this, so it must not outlive the controller.
Controller::~Controller() { muvex::EventDispatcher::deleteListeners(this); }

void Controller::init() {
    adListener_.emplace(common::ADListener::Settings{.cached = {"banner", common::Interstitial::PLACEMENT}});
    // The stored switch has to be applied once at the start; later changes go through
    // setSoundEnabled.
    muvex::audiohelper::setsfxmuted(!isSoundEnabled());
    common::Languages::load(FONTS);
    muvex::EventDispatcher::registerListener(Level::EVENT_GAME_OVER, this, [this](muvex::Event*) { endEndlessGame(); });
    Mvc::gridLayer()->attach(Mvc::model(), this);
    createLevel();
}

// Levels

Level* Controller::createEmptyLevel(std::uint32_t seed) {
    // The old and the new level would share one model and one board, so the old one must have
    // cleared them before anything is dealt.
    muvex::Assertion::make(!level_);
    destroyLevel();
    RandomHelper::engine.seed(seed);
    Mvc::gridLayer()->setButtonsVisible(true);
    endlessTimeMode_ = false;
    // The only reference, so that the table is cleared the moment it is let go.
    level_ = engine::RefPtr<Level>::adopt(new Level(Mvc::model(), Mvc::gridLayer()));
    return level_;
}

// Index 7 always gives seed 700, so a restarted level opens with the same board. The product is
// unsigned and wraps for huge indices.
void Controller::createLevel() { createEmptyLevel(100u * career_.getLevelIndex())->init(career_.getLevelIndex()); }

void Controller::loadLevel(int index) {
    // getPalette goes by the career's index, so the index is set before the board takes its
    // colour.
    career_.setLevelIndex(index);
    Mvc::gridLayer()->updateBackgroundColor();
    createLevel();
}

void Controller::createEndlessTimeLevel() {
    Mvc::gridLayer()->updateBackgroundColor();
    createEmptyLevel(engine::randomEngine()())->initEndlessTimeMode(&career_);
    // Set last, because createEmptyLevel has just cleared it.
    endlessTimeMode_ = true;
}

// Ways out of a level

void Controller::leaveLevel(std::function<void()> then) {
    if (level_) Mvc::gridLayer()->freeze();
    // Destroys the level before the follow-up runs, so the follow-up may deal a new one straight
    // away.
    const auto underTheWipe = [this, then = std::move(then)] {
        destroyLevel();
        then();
    };
    pelkin::LoadingScene::transitionOutAndCallFunc(nullptr, pending_.guard(underTheWipe));
}

void Controller::restartLevel() {
    // The mode is read when the callback runs. destroyLevel leaves it alone, so it still tells
    // which kind of level was being played.
    leaveLevel([this] { endlessTimeMode_ ? createEndlessTimeLevel() : createLevel(); });
}

void Controller::previousLevel() {
    // From level 0 this deals level 0 again.
    leaveLevel([this] { loadLevel(std::max(0, career_.getLevelIndex() - 1)); });
}

void Controller::leaveForLevelSelection() {
    leaveLevel([this] { putOnStage(createLevelSelectLayer()); });
}

void Controller::finishLevel() {
    leaveLevel([this] {
        // Recorded first, since the completion screen takes the career's index to have moved on
        // from the level that was won.
        completeLevel();
        putOnStage(createGameLevelCompleteLayer());
    });
}

void Controller::completeLevel() {
    career_.completeLevel();
    muvex::audiohelper::play("audio/win.mp3", false, true);
}

void Controller::endEndlessGame() {
    if (Mvc::gridLayer()->isBusy()) return;  // the player is on the way out already
    // The level is not released here, for the event comes from inside its own update. The screen's
    // playAgain does that.
    Mvc::gridLayer()->freeze();
    Mvc::gridLayer()->clearTable();
    muvex::audiohelper::play("audio/putBack.mp3", false, true);
    putOnStage(createGameOverLayer());
}

// Screens

engine::Node* Controller::createGameLevelCompleteLayer() {
    // createEmptyLevel shows them again.
    Mvc::gridLayer()->setButtonsVisible(false);
    // The table still has the colour of the level that was won.
    const int number = career_.getLevelIndex();
    // With the career at index 5 the screen takes the palette of level 4; the lower bound keeps
    // index 0 from asking for level -1.
    const Palette palette = Palette::ofLevel(std::max(0, number - 1));
    engine::Node* screen = LevelCompleteScreen::create(number, palette, pending_.guard([this] {
        loadLevel(career_.getLevelIndex());
        showAd();
    }));
    if (career_.getHighestLevelIndex() >= LEVELS_BEFORE_THE_HEADER) showModeButton(screen);
    showKonfettiEffect();
    return screen;
}

void Controller::showKonfettiEffect() { common::throwConfetti(Mvc::gridLayer()); }

engine::Node* Controller::createGameOverLayer() {
    const auto playAgain = pending_.guard([this] {
        // No leaveLevel has run on this path, so the finished level is still held and has to go
        // before the next is created.
        destroyLevel();
        createEndlessTimeLevel();
        showAd();
    });
    return GameOverScreen::create(
        {career_.getEndlessScore(), career_.getHighestEndlessScore(), career_.isEndlessScoreNewBest()}, playAgain);
}

engine::Node* Controller::createLevelSelectLayer() {
    Mvc::gridLayer()->setButtonsVisible(false);
    // loadLevel can deal at once, because leaveForLevelSelection has released the level before
    // this screen is built.
    const auto load = pending_.guard([this](int index) { loadLevel(index); });
    return LevelSelectScreen::create({career_.getLevelIndex(), career_.getHighestLevelIndex(), getPalette(), load},
                                     makeHeader(false));
}

// opensNow needs three things together: a completion screen, a career that has opened a level, and
// an index of exactly LEVELS_TO_OPEN. The level selection passes false and so never gets it.
Header Controller::makeHeader(bool afterAWin) {
    const auto [background, shape] = getPalette();
    const auto enter = pending_.guard([this] { createEndlessTimeLevel(); });
    return {{.highestLevelIndex = career_.getHighestLevelIndex(),
             .backgroundColor = background,
             .fillColor = shape,
             .title = getDialogText("endless-time-mode"),
             .onEnter = enter,
             .fillStartsSlowly = true,
             .opensNow = afterAWin && career_.hasOpenedLevel() &&
                         career_.getLevelIndex() == shapes::ModeButton::LEVELS_TO_OPEN},
            pending_.guard([this] { createPauseScene(); })};
}

void Controller::createPauseScene() {
    SettingsDialog::open({.sound = {isSoundEnabled(), [this](bool on) { setSoundEnabled(on); }},
                          .vibration = {isVibrationEnabled(), [this](bool on) { setVibrationEnabled(on); }},
                          .bubbles = {isBubblesEnabled(), [this](bool on) { setBubblesEnabled(on); }}});
}

void Controller::createLanguageScene() { SettingsDialog::openLanguages(); }

void Controller::setSoundEnabled(bool on) {
    sound_.set(on);
    muvex::audiohelper::setsfxmuted(!on);
}

}  // namespace yabbel
