#pragma once

#include "engine/base/Ref.h"
#include "engine/services/Ads.h"

namespace quorvel {

// Keeps advertisements ready and the banner on screen, and tells the game how a video went.
class PluginAdMobListener : public engine::Ref, public engine::AdsListener {
public:
    static int EVENT_VIDEO_FAILED_TO_LOAD;
    static int EVENT_VIDEO_DISMISSED;
    static int EVENT_VIDEO_DID_FINISH;  // the player has earned the reward
    static int EVENT_AD_DID_FINISH;     // the player has left for the advertiser

    static PluginAdMobListener* getInstance();
    static void init();

    void onAdReceived(const std::string&) override {}
    void onAdFailed(const std::string& name, const std::string& message) override;
    void onAdWillPresent(const std::string& name) override;
    void onAdDismissed(const std::string& name) override;
    void onAdWillDismiss(const std::string&) override {}
    void onAdWillLeaveApplication(const std::string& name) override;
    void reward(const std::string& name, const std::string& currency, double amount) override;

private:
    void showBanner();

    bool bannerShown_ = false;
};

}  // namespace quorvel
