#pragma once

#include "common/view/PressingHand.h"
#include "dreskel/model/Display.h"
#include "dreskel/view/hud/LapCountingScoreBar.h"
#include "dreskel/view/hud/PlayerProgressBar.h"
#include "engine/base/Containers.h"
#include "engine/scene/Label.h"
#include "muvex/view/GameplayScene.h"

namespace dreskel {

// What is seen of a session: an empty sky at first, then the race with its lap counter, progress bars and pause
// button. Fingers anywhere else push the player's racer.
class DRKGameplayScene : public muvex::GameplayScene, public Display {
public:
    using GameplayScene::init;
    bool init() override;

    bool build();  // starts the race. False, with nothing changed, when the level can't be read.
    bool isBuilt() const { return built_; }

    void showSky(const std::string& picture) override;
    void setTotalLapCount(int laps) override { lapBar_->setScore(1, laps); }
    void setCurrentLapNumber(int lapsCompleted);
    void createProgressBar(Player* player, const muvex::Range<float>& track, float width) override;
    void showHand(bool shown) override;

    void endRace(bool won);

private:
    void addPauseButton();
    void listenToTouches();
    void addHand();
    void moveHand(bool shown);

    bool built_ = false;
    std::string sky_;
    muvex::AtomicRef<LapCountingScoreBar*> lapBar_;
    common::PressingHand* hand_ = nullptr;  // in the view, while the race is run
    engine::Label* handsWord_ = nullptr;    // above it
    bool handPresses_ = false;
    engine::RefVector<PlayerProgressBar> progressBars_;
};

}  // namespace dreskel
