#pragma once

#include "engine/math/Vec2.h"

#include <optional>

namespace lumotrine {

// For a beginner: tells when taps bring the ball to the next hoop sooner than rolling there. It is over when the player
// has dunked twice after a tap of their own.
class TapLesson {
public:
    struct Ball {
        engine::Vec2 place;
        int direction = 1;  // or -1
        float fallSpeed = 0;
        int hops = 0;  // so far
    };

    // How many taps help now; 0 for none. Advice comes once for each hoop.
    int adviseTaps(const Ball& ball, const engine::Vec2& hoop);
    void dunk(int hops);

private:
    std::optional<int> hopsWhenAdvised_;  // on the present hoop
    int ownDunks_ = 0;
};

}  // namespace lumotrine
