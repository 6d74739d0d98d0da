#include "lumotrine/model/levels/BombLesson.h"

#include <algorithm>
#include <cmath>

namespace lumotrine {

namespace {

constexpr int ROPES = 2;            // then the player has got it
constexpr float REACH = 34;         // units between the middles of ball and bomb, with some room
constexpr float SIGHT = 110;        // units above a bomb from which one sees it well
constexpr float FORESIGHT = 0.55f;  // seconds
constexpr float HALF_GRAVITY = 560;

// The rope bears the ball, and before a hoop the way ends there.
bool leadsIntoABomb(const BombLesson::Ball& ball, const BombLesson::Rope& rope) {
    for (float time = 0; time < FORESIGHT; time += 0.05f) {
        const engine::Vec2 fallen = ball.place + ball.speed * time - engine::Vec2(0, HALF_GRAVITY * time * time);
        const engine::Vec2 at(fallen.x, std::max(fallen.y, rope.hoop.y + 10));
        if (at.distance(rope.hoop) < 15) return false;
        const auto hits = [&](const engine::Vec2& bomb) {
            return ball.place.y < bomb.y + SIGHT && at.distance(bomb) < REACH;
        };
        if (std::ranges::any_of(rope.bombs, hits)) return true;
    }
    return false;
}

}  // namespace

bool BombLesson::isDue(const Ball& ball, const Rope& rope) {
    constexpr float RISING = 60;  // units a second: after a tap, one sees first where it leads
    const bool newRope = latestRope_ != rope.sequence;
    if ((newRope && ropes_ >= ROPES) || ball.speed.y > RISING || !leadsIntoABomb(ball, rope)) return false;
    if (newRope) ++ropes_;
    latestRope_ = rope.sequence;
    return true;
}

}  // namespace lumotrine
