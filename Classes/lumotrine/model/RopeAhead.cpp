/*
 * Plays a copied flight forward over a snapshot of a rope: its visible links, its hoop and the
 * bombs still attached. Each step of a sixtieth of a second moves the ball, lets a link hold it
 * up, then tests the hoop before the bombs. The bombs are plain pointers, so they must outlive the
 * snapshot.
 */
#include "lumotrine/model/RopeAhead.h"

#include "lumotrine/model/Wire.h"
#include "lumotrine/model/WireBird.h"
#include "lumotrine/model/ball/PlayerBird.h"
#include "wires/model/wire/WireLink.h"

#include <algorithm>

namespace lumotrine {

using engine::Vec2;

RopeAhead::RopeAhead(const Wire& wire) : sequence_(wire.getSequence()), hoop_(wire.getHoop()->getPosition()) {
    for (const auto& link : wire.getLinks()) {
        // Links of the gap have opacity 0 and don't bear the ball.
        if (link->getOpacity() > 0) links_.push_back(link->getPosition());
    }
    for (const auto& bomb : wire.getBirds()) {
        if (bomb->getWire()) bombs_.push_back(static_cast<WireBird*>(bomb.get()));
    }
}

RopeAhead::Meeting RopeAhead::meet(Flight ball, float withinSeconds, float room) const {
    constexpr float STEP = 1 / 60.0f;
    for (float time = STEP; time < withinSeconds; time += STEP) {
        ball.advance(STEP);
        support(ball);
        // Speed counts downwards, so a ball on its way up passes the hoop without going in.
        if (ball.speed >= 0 && ball.at.distance(hoop_) < WireNet::PULL_RADIUS)
            return {.withTheHoop = true, .seconds = time};
        for (WireBird* bomb : bombs_) {
            if (ball.at.distance(bomb->getPosition()) < PlayerBird::RADIUS + bomb->getTouchyRadius() + room)
                return {.bomb = bomb, .seconds = time};
        }
    }
    return {};
}

bool RopeAhead::bears(Flight ball) const {
    constexpr float GIVE = 4;
    ball.at.y -= GIVE;
    return ball.speed > -100 && support(ball);
}

// On the rope the ball rolls, up and down.
bool RopeAhead::support(Flight& ball) const {
    constexpr float HALF_A_LINK = 9;
    for (const Vec2& link : links_) {
        // How far the ball's lower edge is below the link: at 3 it is lifted by 3 units. Beyond a
        // whole diameter the ball is already underneath and falls on.
        const float depth = link.y + PlayerBird::RADIUS - ball.at.y;
        if (std::abs(ball.at.x - link.x) > HALF_A_LINK || depth < 0 || depth > 2 * PlayerBird::RADIUS) continue;
        ball.at.y += depth;
        ball.speed = std::min(ball.speed, 0.0f);
        return true;
    }
    return false;
}

}  // namespace lumotrine
