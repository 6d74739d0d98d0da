/*
 * Predicts the ball's path by arithmetic, without touching the physics world: the state is copied
 * from the ball once, and hops and steps then change only the copy.
 */
#include "lumotrine/model/ball/Flight.h"

#include "lumotrine/model/ball/PlayerBird.h"
#include "muvex/model/collision/PhysicsUnits.h"

#include <box2d/box2d.h>

namespace lumotrine {

namespace {

constexpr float GRAVITY = 35 * 32;   // units a second squared
constexpr float HOP_SPEED = 337.5f;  // units a second

}  // namespace

Flight Flight::of(PlayerBird& ball) {
    return {muvex::toView(ball.getBody()->GetPosition()), ball.getSpeedAlong({0, -1}),
            static_cast<float>(ball.getHorizontalDirection()), ball.getSpeedBoost()};
}

void Flight::hop() {
    speed = -HOP_SPEED;
    boost.hop(0.5f);
}

void Flight::advance(float dt) {
    using wires::Hopper;
    const float before = speed;
    speed = (speed + GRAVITY * dt) / (1 + Hopper::DAMPING * dt);
    // The fall uses a quarter of the old speed and three quarters of the new. From rest, over 1/60
    // second and without damping, speed becomes 18.7 and the ball falls 0.23 units.
    at += engine::Vec2(Hopper::CROSSING_SPEED * boost.getScale() * direction, -(before + 3 * speed) / 4) * dt;
    boost.advance(dt);
    if (at.x * direction < TURNING_POINT) return;
    at.x = TURNING_POINT * direction;
    direction = -direction;
    speed *= 0.8f;  // the pole is rough
}

}  // namespace lumotrine
