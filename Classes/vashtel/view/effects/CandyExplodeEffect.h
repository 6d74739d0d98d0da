#pragma once

#include "muvex/model/core/ScreenObject.h"

#include <functional>

namespace vashtel {

// A coin in the middle of the screen that shakes, and bursts into a puff of cloud and many coins. It belongs at the
// scene's origin, and removes itself.
class CandyExplodeEffect : public muvex::ScreenObject {
public:
    static CandyExplodeEffect* create(int shakes, int coins, std::function<void()> onBurst);
    bool init() override;
    float getDuration() const { return static_cast<float>(shakeCount_) * SHAKE_SECONDS; }  // until it bursts

private:
    static constexpr float SHAKE_SECONDS = 0.2f;

    void burst();

    std::function<void()> onBurst_;
    int shakeCount_ = 0;
    int coinCount_ = 0;
};

}  // namespace vashtel
