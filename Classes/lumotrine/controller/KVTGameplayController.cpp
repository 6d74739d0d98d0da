#include "lumotrine/controller/KVTGameplayController.h"

#include "common/model/Stored.h"
#include "engine/services/Ads.h"
#include "lumotrine/KVTGameplaySession.h"
#include "lumotrine/controller/GameDisplay.h"
#include "lumotrine/model/KVTGameplayModel.h"
#include "lumotrine/model/Running.h"
#include "lumotrine/view/hud/GoalCount.h"
#include "lumotrine/view/screens/LevelCompleteLayer.h"
#include "lumotrine/view/screens/MenuGameplayLayer.h"
#include "lumotrine/view/screens/SkinUnlockedLayer.h"
#include "muvex/utils/TimerUtils.h"
#include "muvex/utils/render/nodehelper.h"
#include "muvex/utils/stringhelper.h"
#include "wires/model/Display.h"
#include "wires/model/Running.h"

namespace lumotrine {

namespace {

constexpr const char* LEVEL_INDEX_KEY = "lumotrineplevelidx";
constexpr const char* INTERSTITIAL = "next_level";

// Large, on a screen that lies over the run; the height is a share of the screen's.
void addGoal(engine::Node* screen, float height) {
    engine::Node* goal = GoalCount::create(model().getLevelStateTracker());
    muvex::nodehelper::set(goal)->posr({0.52f, height})->scale(1.3f)->add(screen);
}

std::string adviseForTheNext(int levelIndex) {
    const bool helpEnds = Lesson::forLevel(levelIndex) && !Lesson::forLevel(levelIndex + 1);
    const bool bombsGrow = Level::at(levelIndex).kind && !Level::at(levelIndex + 1).kind;
    const char* any = levelIndex % 2 == 0 ? "hint2" : "hint1";
    return muvex::stringhelper::get("ui", helpEnds ? "on-your-own" : bombsGrow ? "big-bombs" : any);
}

}  // namespace

void KVTGameplayController::bootstrap() {
    model().setDisplay(createDisplay());
    GameplayController::bootstrap();
    levelIndex_ = common::readStoredInt(LEVEL_INDEX_KEY, 0, wires::HIGHEST_SCORE);
}

engine::Node* KVTGameplayController::createMenu(std::function<void()> onPlay) {
    return MenuGameplayLayer::create(std::move(onPlay));
}

void KVTGameplayController::furnishPause(engine::Node* pause) {
    KVTGameplaySession::getInstance()->getScene()->hideGoal();  // until play goes on
    model().startGently();
    addGoal(pause, 0.24f);
}

void KVTGameplayController::showOutcome(wires::GameOverGameplayLayer* layer, const Outcome& outcome, bool timeout) {
    layer->showScore(outcome.score, outcome.best, false);
    addGoal(layer, 0.745f);
    if (model().getLevelStateTracker().level.goal == Level::Goal::Burn) {
        engine::Node* how = wires::addCaption(layer, 15, muvex::stringhelper::get("ui", "how-to-burn"));
        muvex::nodehelper::set(how)->name("howToBurn")->posr({0.5f, 0.675f});
    }
    if (timeout) return layer->generateTimeoutHint();
    layer->generateExplodedHint();
}

void KVTGameplayController::showLevelComplete() {
    if (!stopPlaying(State::LevelComplete)) return;
    fadeIn(LevelCompleteLayer::create(adviseForTheNext(levelIndex_), [this] { unpauseGame(true); }));
    keepScore();
    wires::display().showBanner("level", 2, "Congrats!");
    model().setSlowMo(true);
    incrementLevelIndex();
}

void KVTGameplayController::showNewSkinUnlocked() {
    if (!stopPlaying(State::SkinUnlocked)) return;
    fadeIn(SkinUnlockedLayer::create([this] { unpauseGame(true); }));
    model().stopStream();
}

void KVTGameplayController::incrementLevelIndex() {
    common::storeInt(LEVEL_INDEX_KEY, ++levelIndex_);
    if (levelIndex_ == 4) model().tryUnlockSkin(1);
    if (levelIndex_ == 10) model().tryUnlockSkin(2);
    showInterstitialIfDue();
}

// After every seventh level, but not within two minutes of the start or of the last one.
void KVTGameplayController::showInterstitialIfDue() {
    const int64_t now = muvex::timehelper::getActiveMillis();
    if (levelIndex_ % 7 != 0 || now - lastInterstitialMillis_ <= 120000) return;
    lastInterstitialMillis_ = now;
    pending_.schedule(
        nullptr, [] { engine::Ads::get().show(INTERSTITIAL); }, 1.5f);
    pending_.schedule(
        nullptr, [] { engine::Ads::get().cache(INTERSTITIAL); }, 2.5f);
}

}  // namespace lumotrine
