#pragma once

#include "common/app/PendingCalls.h"
#include "common/services/ADListener.h"
#include "common/services/Interstitial.h"
#include "fennoway/controller/Level.h"
#include "fennoway/model/Progress.h"
#include "fennoway/view/screens/GameplayScreen.h"
#include "shapes/progress/Career.h"

namespace fennoway {

// Says which screen follows which, holds the game that is being played, and keeps what the player has reached and
// chosen: menu, game, result, and from there the next game; pause and help lie over a game.
class Controller : public engine::Ref, public BoardHost {
public:
    static constexpr int TUTORIAL_SECONDS = 60;  // a game of this length is the tutorial
    static constexpr int GAME_SECONDS = 180;

    ~Controller() override;
    bool init();

    // --- A game ---
    void createGameplayWithAdsScene(int seconds);  // in place of the menu or an earlier game
    void createGameplayScene(int seconds) { createGameplayWithAdsScene(seconds); }
    void createLevel() { replaceLevel(LevelType::Normal); }
    void createTutorialLevel() { replaceLevel(LevelType::Tutorial); }
    void destroyLevel();                 // with the screens that lie over it
    void handleCompleteGame(int score);  // starts the next one
    void pause();                        // unless there is no game, it is ending, or something lies over it
    Level* getLevel() const { return level_; }

    // --- Screens ---
    void createMenuScene();
    void createPauseScene();
    Screen* createAbortConfirmation(const std::function<void(bool yes)>& answer);
    void createTutorialScene(int page, const std::function<void()>& onDone = nullptr);  // and the pages after it
    void endLesson() override;
    void keepResult(int score, int combo) override;
    void createImprovedCompleteScene(int score, int combo, const std::string& title) override;
    void createCompleteScene();
    void createShortIntroScene();
    void createGameplayIntroScene(const std::string& text);
    void showModeButton(engine::Node* parent);
    void showNotification(const std::string& text, float seconds) { notifications_.show(text, seconds); }
    const Notifications& getNotifications() const { return notifications_; }
    bool isOverlayOpen() const override { return !overlays_.empty(); }
    bool isTeaching() const { return level_ && level_->isTeaching(); }
    void showAd() { interstitial_.show(); }

    // --- Numbered levels and an endless mode: kept count of, though today's games are neither ---
    void completeLevel();
    shapes::Career& getCareer() { return career_; }
    engine::ColorRgb getShapeColor() const override { return rgb(0xE2E2E4); }
    engine::ColorRgb getBackgroundColor() const override;

    // --- Settings ---
    bool isVibrationEnabled() const override { return progress_.vibrationEnabled.get(); }
    void setVibrationEnabled(bool on) { progress_.vibrationEnabled.set(on); }
    const Progress& getProgress() const { return progress_; }

private:
    void replaceLevel(LevelType type);
    void closeMenu();
    void holdTheGameUnder(Screen* overlay);
    void confirmAbort();
    void openChest();

    Progress progress_;
    shapes::Career career_;
    Notifications notifications_;
    std::optional<common::ADListener> adListener_;
    common::Interstitial interstitial_{common::Interstitial::First::AtOnce};
    common::PendingCalls pending_;

    engine::RefPtr<Screen> menu_;
    engine::RefPtr<GameplayScreen> gameplayScreen_;
    engine::RefPtr<Level> level_;
    engine::RefVector<Screen> overlays_;  // help may lie over the pause screen

    int bestScoreSoFar_ = progress_.bestScore.get();  // before the game's own score was kept
    bool musicStarted_ = false;
};

}  // namespace fennoway
