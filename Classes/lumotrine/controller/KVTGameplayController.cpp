/*
 * Counts the levels won and settles what follows a win: the closing screen, the stored score, new
 * skins and now and then an advertisement. equip gives the model its way back to the screens, and
 * bootstrap restores the count. The new screens get a callback that resumes the game.
 */
#include "lumotrine/controller/KVTGameplayController.h"

#include "common/model/Stored.h"
#include "engine/services/Ads.h"
#include "lumotrine/controller/GameDisplay.h"
#include "lumotrine/model/KVTGameplayModel.h"
#include "lumotrine/model/Running.h"
#include "lumotrine/view/screens/LevelCompleteLayer.h"
#include "lumotrine/view/screens/MenuGameplayLayer.h"
#include "lumotrine/view/screens/SkinUnlockedLayer.h"
#include "muvex/utils/TimerUtils.h"
#include "wires/model/Display.h"
#include "wires/model/Running.h"

namespace lumotrine {

namespace {

constexpr const char* LEVEL_INDEX_KEY = "lumotrineplevelidx";
constexpr const char* INTERSTITIAL = "next_level";

}  // namespace

void KVTGameplayController::equip(wires::GameplayModel* model) {
    GameplayController::equip(model);
    // The cast holds because the session type pairs this controller with that model.
    static_cast<KVTGameplayModel*>(model)->setDisplay(createDisplay());
}

void KVTGameplayController::bootstrap() {
    GameplayController::bootstrap();
    levelIndex_ = common::readStoredInt(LEVEL_INDEX_KEY, 0, wires::HIGHEST_SCORE);
}

engine::Node* KVTGameplayController::createMenu(std::function<void()> onPlay) {
    return MenuGameplayLayer::create(std::move(onPlay));
}

void KVTGameplayController::showOutcome(wires::GameOverGameplayLayer* layer, const Outcome& outcome, bool timeout) {
    layer->showScore(outcome.score, outcome.best, false);
    if (timeout) return layer->generateTimeoutHint();
    layer->generateExplodedHint();
}

void KVTGameplayController::showLevelComplete() {
    // If play cannot be stopped for this state, nothing below happens, so the level is not counted
    // as won.
    if (!stopPlaying(State::LevelComplete)) return;
    fadeIn(LevelCompleteLayer::create([this] { unpauseGame(true); }));
    keepScore();
    wires::display().showBanner("level", 2, "Congrats!");
    // The model's resetStream switches this off again for the next run.
    running::model().setSlowMo(true);
    // The index rises while the won level is still on screen; the model reads it at its next
    // reset.
    incrementLevelIndex();
}

void KVTGameplayController::showNewSkinUnlocked() {
    if (!stopPlaying(State::SkinUnlocked)) return;
    fadeIn(SkinUnlockedLayer::create([this] { unpauseGame(true); }));
    running::model().stopStream();
}

void KVTGameplayController::incrementLevelIndex() {
    common::storeInt(LEVEL_INDEX_KEY, ++levelIndex_);
    if (levelIndex_ == 4) running::model().tryUnlockSkin(1);
    if (levelIndex_ == 10) running::model().tryUnlockSkin(2);
    showInterstitialIfDue();
}

// After every seventh level, but not within two minutes of the start or of the last one.
void KVTGameplayController::showInterstitialIfDue() {
    const int64_t now = muvex::timehelper::getActiveMillis();
    // Exactly two minutes is still too soon. A turn that is missed is not made up: if level 14
    // comes too early, the next chance is level 21.
    if (levelIndex_ % 7 != 0 || now - lastInterstitialMillis_ <= 120000) return;
    lastInterstitialMillis_ = now;
    pending_.schedule(
        nullptr, [] { engine::Ads::get().show(INTERSTITIAL); }, 1.5f);
    // Fetches the next advertisement one second after this one was asked for, so that it can be
    // ready in time.
    pending_.schedule(
        nullptr, [] { engine::Ads::get().cache(INTERSTITIAL); }, 2.5f);
}

}  // namespace lumotrine
