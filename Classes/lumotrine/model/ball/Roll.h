#pragma once

#include "lumotrine/model/ball/Flight.h"

namespace lumotrine {

// The ball's way along a rope: it rolls on as it came down, and turns round at the poles.
struct Roll {
    float from = 0;       // units from the middle of the path
    float direction = 1;  // or -1, to the left

    float wayTo(float place) const {
        const float ahead = (place - from) * direction;
        return ahead >= 0 ? ahead : 2 * (Flight::TURNING_POINT - from * direction) - ahead;
    }

    // On the next rope, after it has dropped through a hoop at that place.
    Roll through(float hoop) const {
        constexpr float DRIFT = 46;
        const float onwards = (hoop - from) * direction >= 0 ? direction : -direction;
        const float beyondThePole = hoop * onwards + DRIFT - Flight::TURNING_POINT;
        if (beyondThePole < 0) return {hoop + DRIFT * onwards, onwards};
        return {(Flight::TURNING_POINT - beyondThePole) * onwards, -onwards};
    }
};

}  // namespace lumotrine
