#pragma once

#include "dranbe/model/Basics.h"
#include "dranbe/model/Boost.h"
#include "dranbe/model/LevelState.h"

#include <functional>
#include <optional>
#include <string>

namespace dranbe::view {

// What screens ask of the controller beyond the stage.
class Flow {
public:
    virtual void createSettingsScene() = 0;
    virtual void createLanguageScene() = 0;
    virtual void showHandColorSelection() = 0;
    virtual void createBoostOptionsScene(model::BoostType type) = 0;
    virtual void createSplitSausageBadge() = 0;
    virtual void transitionAndLoadBossLevel(const Vec2& point, int bossIndex) = 0;
    virtual void tryHidePauseLayer() = 0;
    virtual void destroyPauseButton() = 0;
    virtual void showAchievement(const std::string& textKey, float seconds) = 0;
    virtual Node* getSausagePinNode() = 0;  // the hand; null before it has come
    virtual void showKonfettiEffect() = 0;
    virtual void showEmojiEffect() = 0;

    // Each does nothing where its page has no address.
    virtual void goToAppStore() = 0;
    virtual void goToPrivacyPolicy() = 0;
    virtual void goToCrossPromo() = 0;

    virtual void showAd(const std::optional<model::LevelState>& state) = 0;  // when one is due
    virtual void showVideoAd(std::function<void(bool watched)> done) = 0;
    virtual void addVideoAdMonitor() = 0;
    virtual void playCardSound() = 0;  // at most every 50 ms
    virtual void holdCardSound() = 0;  // for half a second

protected:
    ~Flow() = default;
};

Flow* flow();

}  // namespace dranbe::view
