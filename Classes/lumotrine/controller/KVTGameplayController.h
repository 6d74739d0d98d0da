#pragma once

#include "common/app/PendingCalls.h"
#include "wires/controller/GameplayController.h"

namespace lumotrine {

// Leads from level to level, and hands out skins and advertisements on the way.
class KVTGameplayController : public wires::GameplayController {
public:
    void equip(wires::GameplayModel* model) override;
    void bootstrap() override;

    int getLevelIndex() const { return levelIndex_; }       // the number of levels won
    void setLevelIndex(int index) { levelIndex_ = index; }  // for the next run; stored with the next win
    void incrementLevelIndex();

    void showLevelComplete();
    void showNewSkinUnlocked();

protected:
    engine::Node* createMenu(std::function<void()> onPlay) override;
    void showOutcome(wires::GameOverGameplayLayer* layer, const Outcome& outcome, bool timeout) override;

private:
    void showInterstitialIfDue();

    int levelIndex_ = 0;
    int64_t lastInterstitialMillis_ = 0;  // of active time
    common::PendingCalls pending_;
};

}  // namespace lumotrine
