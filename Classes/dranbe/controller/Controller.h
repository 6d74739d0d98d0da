/*
 * Stands between the model, the player and the screen: requests come in through the two base
 * classes, and each is either passed on or carried out by a member function. Work on the pause and
 * boost buttons goes to the hud, ads go to the ad flow, and messages are cancelled through the
 * notification manager. What is not marked as an override cannot be asked for through the base
 * classes, so callers need the controller itself, as the developer calls do.
 */
#pragma once

#include "common/view/notifications/NotificationManager.h"
#include "dranbe/Mvc.h"
#include "dranbe/controller/AdFlow.h"
#include "dranbe/model/Boost.h"
#include "dranbe/model/LevelMetaData.h"
#include "dranbe/model/LevelState.h"
#include "dranbe/view/Flow.h"
#include "dranbe/view/hud/Hud.h"
#include "dranbe/view/world/WorldView.h"

#include <functional>
#include <optional>
#include <string>

namespace dranbe::controller {

// Starts the game, keeps the music going, and opens the screens that the model and the player ask for.
class Controller : public view::WorldView, public view::Flow {
public:
    static int EVENT_DARK_MODE_CHANGED;  // there is no dark mode yet

    void init();

    // Fixed at false, and setDarkMode drops its argument, so no caller can switch anything through
    // this pair.
    bool isDarkMode() const override { return false; }
    void setDarkMode(bool) {}
    std::string getLanguage() const;
    void setLanguage(const std::string& code);
    void advanceLevel();  // both tint the background
    // Runs the same step as advanceLevel, so a change there changes both. Neither touches a stored
    // win; that is the work of Model::advanceLevel.
    void undoLevel() { advanceLevel(); }

    void createPauseButton(int color) override;
    void destroyPauseButton() override { hud_.destroyPauseButton(); }
    void createBoostButton(model::BoostType type, const Vec2& offset) override { hud_.createBoostButton(type, offset); }
    void destroyBoostButton() override { hud_.destroyBoostButton(); }
    void resetSausage() override;

    void showLevelIntro(const model::LevelMetaData& meta, bool animated, std::function<void()> onHidden) override;
    void showImprovedLevelComplete(const std::optional<model::LevelState>& state, const Rect& cameraRect,
                                   std::function<void()> onContinue) override;
    void showPause(const model::LevelState& state, const model::LevelState& bossState) override;
    void showCardLayer(const model::LevelState& state, const model::LevelState& bossState);
    void tryHidePauseLayer() override;
    void createSettingsScene() override;
    void createLanguageScene() override;
    void showHandColorSelection() override;
    void createFlyngBossBadge(int bossIndex) override;
    void transitionAndLoadBossLevel(const Vec2& point, int bossIndex) override;
    void createSplitSausageBadge() override;
    void createBoostOptionsScene(model::BoostType type) override;
    void createBoostAwardScene(model::BoostType type) override;
    void createDoYouLikeScene() override;
    void createReviewScene() override;  // only where the game has a page in a store
    void createInfoScene(const std::string& title, const std::string& text);
    void createCrossPromoScene();
    void showRatingIncentive() {}  // nothing is given for a rating
    void showRatingIncentiveSuccess() {}
    void showAchievement(const std::string& textKey, float seconds) override;
    // The base is named on purpose: an unqualified call would find this override again and never
    // return.
    Node* getSausagePinNode() override { return WorldView::getSausagePinNode(); }
    void showKonfettiEffect() override;
    void showEmojiEffect() override;
    // There is no null check, and the pointer starts out empty, so the notifications must have
    // been created before the first call.
    void cancelNotification() override { notifications_->cancel(); }

    void goToAppStore() override;
    void goToPrivacyPolicy() override;
    void goToCrossPromo() override;

    // Only asks the ad flow; showing is a separate call.
    bool canShowAd(const std::optional<model::LevelState>& state) const { return ads_.canShowAd(state); }
    void showAd(const std::optional<model::LevelState>& state) override { ads_.showAd(state); }
    void showVideoAd(std::function<void(bool)> done) override { ads_.showVideoAd(std::move(done)); }
    void addVideoAdMonitor() override { ads_.addVideoAdMonitor(); }
    void delayAds() override { ads_.delayAds(); }

    void playCardSound() override;
    void holdCardSound() override;

private:
    void createNotifications();
    void keepMusicPlaying();

    // Held by value, so the hud and the ad flow live exactly as long as the controller.
    view::Hud hud_;
    AdFlow ads_;
    RefPtr<common::modal::NotificationManager> notifications_;
    std::int64_t cardSoundTime_ = 0;  // milliseconds of active time
};

}  // namespace dranbe::controller
