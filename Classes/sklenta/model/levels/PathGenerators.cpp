/*
 * Builds centre lines corner by corner: a new point is placed by turning the heading of the last
 * straight, so angles are relative.
 */
#include "sklenta/model/levels/PathGenerators.h"

#include "muvex/model/core/vars/Generator.h"

#include <numbers>

namespace sklenta::model {

void PointPathGenerator::addTurn(float length, float radians) {
    const engine::Vec2 heading = (points_.back() - points_[points_.size() - 2]).normalized();
    points_.push_back(points_.back() + length * heading.rotated(radians));
}

Points RandomPathGenerator::generate() const {
    constexpr float SHORTEST = 80, LONGEST = 160;
    PointPathGenerator road;
    for (int quarter = 0; quarter < QUARTERS; ++quarter) {
        // Seeded afresh for each quarter, so all four draw the same five turns; only the heading
        // they start from differs.
        muvex::random::Generator chance(seed_);
        for (int turn = 0; turn < TURNS; ++turn) {
            const float angle = std::numbers::pi_v<float> / (chance.twister() & 1 ? 2 : 4);
            const bool left = chance.twister() & 1;
            const float share = float(chance.twister()) / 0x1p32f;
            road.addTurn(SHORTEST + (LONGEST - SHORTEST) * share, left ? angle : -angle);
        }
    }
    return road.generate();
}

}  // namespace sklenta::model
