#include "lumotrine/model/levels/TapLesson.h"

#include <cmath>

namespace lumotrine {

namespace {

constexpr int OWN_DUNKS = 2;          // then the player has got it
constexpr float TURNING_POINT = 107;  // units from the middle of the path to where the ball turns round

}  // namespace

// Two quick taps speed the ball up, which pays on a long way. A single one carries it over the rest of a short way, and
// its room is that of a player who follows the finger a third of a second late.
int TapLesson::adviseTaps(const Ball& ball, const engine::Vec2& hoop) {
    const engine::Vec2 toHoop = hoop - ball.place;
    const bool rolls = std::abs(ball.fallSpeed) < 120 && toHoop.y > -60 && toHoop.y < 30;
    if (ownDunks_ >= OWN_DUNKS || hopsWhenAdvised_ || !rolls) return 0;

    const float direction = static_cast<float>(ball.direction), ahead = toHoop.x * direction;
    const float way = ahead > 0 ? ahead : 2 * (TURNING_POINT - ball.place.x * direction) - ahead;
    const int taps = way > 160 ? 2 : ahead > 98 && ahead < 110 ? 1 : 0;
    if (taps > 0) hopsWhenAdvised_ = ball.hops;
    return taps;
}

void TapLesson::dunk(int hops) {
    if (hopsWhenAdvised_ && hops > *hopsWhenAdvised_) ++ownDunks_;
    hopsWhenAdvised_.reset();
}

}  // namespace lumotrine
