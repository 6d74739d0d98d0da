#pragma once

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
    bool isEndlessTimeMode() const { return endlessTimeMode_; }

    // --- Ways out of a level ---
    void restartLevel() override;
    void previousLevel();
    void leaveForLevelSelection() override;
    void finishLevel() override;
    void completeLevel();  // records it

    // --- Screens, for the caller to add to the scene ---
    engine::Node* createGameLevelCompleteLayer();
    engine::Node* createGameOverLayer();
    engine::Node* createLevelSelectLayer();
    // --- Dialogs, which open at once ---
    void createPauseScene();
    void createLanguageScene();

    const shapes::Career& getCareer() const { return career_; }
    const Settings& getSettings() const override { return settings_; }
    Palette getPalette() const override { return Palette::ofLevel(career_.getLevelIndex()); }

private:
    void leaveLevel(std::function<void()> then);
    void endEndlessGame();
    Header makeHeader();

    shapes::Career career_;
    Settings settings_;
    engine::RefPtr<Level> level_;
    bool endlessTimeMode_ = false;

    std::optional<common::ADListener> adListener_;
    common::Interstitial interstitial_{common::Interstitial::First::AfterAMinute};
    common::PendingCalls pending_;
};

}  // namespace yabbel
