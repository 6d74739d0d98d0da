#pragma once

#include "engine/math/Vec2.h"
#include "wires/model/player/SpeedBoost.h"

namespace lumotrine {

class PlayerBird;

// Works out where the ball will be. The path runs straight down, and its middle is at x = 0.
struct Flight {
    static constexpr float TURNING_POINT = 107;  // units from the middle: there the ball turns round at a pole

    static Flight of(PlayerBird& ball);

    void hop();
    void advance(float dt);  // through the air

    engine::Vec2 at;
    float speed = 0;      // downwards, in units a second
    float direction = 1;  // or -1, to the left
    wires::SpeedBoost boost;
};

}  // namespace lumotrine
