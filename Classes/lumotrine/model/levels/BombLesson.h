#pragma once

#include "engine/math/Vec2.h"

#include <optional>
#include <vector>

namespace lumotrine {

// For who meets the first bombs: tells when only a tap keeps the ball off one, in the air, too. It is over when the
// player has got over them on two ropes.
class BombLesson {
public:
    struct Ball {
        engine::Vec2 place;
        engine::Vec2 speed;  // units a second
    };
    struct Rope {
        int sequence = 0;
        engine::Vec2 hoop;
        std::vector<engine::Vec2> bombs;
    };

    bool isDue(const Ball& ball, const Rope& rope);

private:
    std::optional<int> latestRope_;
    int ropes_ = 0;
};

}  // namespace lumotrine
