#pragma once

#include <algorithm>

namespace wires {

// Hops in quick succession make a player cross the path faster, for a while.
class SpeedBoost {
public:
    void hop(float gain) {
        if (sinceHop_ < QUICK && seconds_ < MOST) seconds_ += gain;
        sinceHop_ = 0;
    }

    void advance(float dt) {
        seconds_ = std::max(0.0f, seconds_ - dt);
        sinceHop_ += dt;
    }

    float getScale() const { return 1 + 2.5f * seconds_; }  // of the crossing speed

private:
    static constexpr float QUICK = 0.4995f;  // seconds between two hops
    static constexpr float MOST = 3;

    float seconds_ = 0;  // until it has worn off
    float sinceHop_ = QUICK;
};

}  // namespace wires
