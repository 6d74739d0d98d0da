#pragma once

#include <functional>

namespace quorvel {

// Where buttons lead out of the game: pages, videos and the cloud.
class OutsideWorld {
public:
    virtual void goToTwitter() = 0;
    virtual void goToFb() = 0;
    virtual void goToAppPage() = 0;
    virtual void showVideoAd(std::function<void(bool rewarded)> onDone) = 0;
    virtual void saveGameStateToCloud() = 0;

protected:
    ~OutsideWorld() = default;
};

namespace flow {
OutsideWorld* outside();
}

}  // namespace quorvel
