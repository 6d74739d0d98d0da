#pragma once

#include "dranbe/model/LevelState.h"

#include <functional>
#include <optional>

namespace dranbe::view {

// What screens ask of the controller beyond the stage.
class Flow {
public:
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
