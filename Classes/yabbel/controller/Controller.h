#pragma once

#include "common/model/Stored.h"
#include "common/services/ADListener.h"
#include "common/services/Interstitial.h"
#include "yabbel/controller/Level.h"
#include "yabbel/view/Words.h"
#include "yabbel/view/screens/Header.h"

namespace yabbel {

// Says what follows what: level, completion screen, next level; the level selection beside them; and the endless mode
// with its game over. Holds the level that is being played, and what the player has reached and chosen.
class Controller : public engine::Ref, public BoardHost {
public:
    ~Controller() override;
    void init();

    // --- Levels. The last one is destroyed first. ---
    void createLevel();  // the career's current one
    void loadLevel(int index);
    void createEndlessTimeLevel();
    Level* createEmptyLevel(std::uint32_t seed);  // for the caller to load
    void destroyLevel() { level_.reset(); }
    Level* getLevel() const { return level_; }

    // --- Ways out of a level ---
    void restartLevel() override;
    void previousLevel();
    void leaveForLevelSelection() override;
    void finishLevel() override;
    void keepWin() override { career_.keepWin(); }
    void completeLevel();  // records it

    // --- Screens, for the caller to add to the scene ---
    engine::Node* createGameLevelCompleteLayer();
    engine::Node* createGameOverLayer();
    engine::Node* createLevelSelectLayer();
    void showModeButton(engine::Node* screen) { makeHeader(true).showOn(screen); }  // with the gear
    void showKonfettiEffect();
    void showAd() { interstitial_.show(); }  // when one is due
    // --- Dialogs, which open at once ---
    void createPauseScene();
    void createLanguageScene();

    // --- The player's switches ---
    bool isSoundEnabled() const { return sound_.get(); }
    void setSoundEnabled(bool on);
    bool isVibrationEnabled() const override { return vibration_.get(); }
    void setVibrationEnabled(bool on) { vibration_.set(on); }
    bool isBubblesEnabled() const override { return bubbles_.get(); }
    void setBubblesEnabled(bool on) { bubbles_.set(on); }

    const shapes::Career& getCareer() const { return career_; }
    Palette getPalette() const override { return Palette::ofLevel(career_.getLevelIndex()); }

private:
    void leaveLevel(std::function<void()> then);
    void endEndlessGame();
    Header makeHeader(bool afterAWin);

    shapes::Career career_;
    common::Stored<bool> sound_{"soundEnabled", true};
    common::Stored<bool> vibration_{"vibrationEnabled", true};
    common::Stored<bool> bubbles_{"bubblesEnabled", true};
    engine::RefPtr<Level> level_;
    bool endlessTimeMode_ = false;

    std::optional<common::ADListener> adListener_;
    common::Interstitial interstitial_{common::Interstitial::First::AfterAMinute};
    common::PendingCalls pending_;
};

}  // namespace yabbel
