#pragma once

#include "dranbe/model/LevelState.h"

#include <functional>
#include <optional>

namespace dranbe::controller {

// When an advertisement comes between two levels, and the video that pays a boost. The music pauses for both.
class AdFlow {
public:
    AdFlow();

    bool canShowAd(const std::optional<model::LevelState>& state) const;
    void showAd(const std::optional<model::LevelState>& state);
    void delayAds();
    void showVideoAd(std::function<void(bool watched)> done);  // calls back once
    void addVideoAdMonitor();  // for testers: an icon that says that one is due, and whether it is loaded

private:
    std::int64_t lastAdTime_;  // milliseconds of active time
};

}  // namespace dranbe::controller
