#pragma once

#include "engine/base/RefPtr.h"
#include "engine/services/Ads.h"

#include <atomic>
#include <string>
#include <vector>

namespace engine {
class Scheduler;
}

namespace common {

// Keeps advertisements ready and the banner on screen, and tells the game how a video went. It is the service's
// listener for as long as it lives. When an advertisement is due is up to each game.
class ADListener : public engine::AdsListener {
public:
    static int EVENT_VIDEO_FAILED_TO_LOAD;
    static int EVENT_VIDEO_DISMISSED;
    static int EVENT_VIDEO_DID_FINISH;  // the player has earned the reward
    static int EVENT_AD_DID_FINISH;     // the player has left for the advertiser

    struct Settings {
        std::string banner = "banner";
        std::vector<std::string> cached{};  // asked for at once, in this order
        float bannerCheckSeconds = 0.5f;
        bool reportsLeaving = false;  // by EVENT_AD_DID_FINISH
    };

    explicit ADListener(Settings settings);
    ~ADListener() override;

    bool isBannerShown() const { return bannerShown_; }

    void onAdFailed(const std::string& name, const std::string& message) override;
    void onAdWillPresent(const std::string& name) override;
    void onAdDismissed(const std::string& name) override;
    void onAdWillLeaveApplication(const std::string& name) override;
    void reward(const std::string& name, const std::string& currency, double amount) override;

private:
    void showBanner();

    Settings settings_;
    engine::RefPtr<engine::Scheduler> scheduler_;  // the game may swap the current one
    std::atomic<bool> bannerShown_ = false;
};

}  // namespace common
