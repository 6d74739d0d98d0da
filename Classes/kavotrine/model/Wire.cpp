/*
 * Seats sleepers along a wire, counts its parting as a point and lets it react to a crash, with a
 * chain of startled birds and a dip in the links.
 */
#include "kavotrine/model/Wire.h"

#include "kavotrine/model/birds/WireBird.h"
#include "wires/model/Display.h"
#include "wires/model/GameplayModel.h"
#include "wires/model/Running.h"

#include <box2d/box2d.h>

#include <cmath>

namespace kavotrine {

void Wire::generateBirds(wires::LevelSession* session) {
    layOutSlots(session, [&](int linkIndex, int size) { seatBird(session, linkIndex, size); });
}

void Wire::startleAll(const wires::WireBird* hit, float delay) {
    std::vector<WireBird*> sleepers;
    for (const auto& bird : getBirds()) sleepers.push_back(static_cast<WireBird*>(bird.get()));
    // The bird that was hit has distance 0 and so sorts first. With a delay of 0.5, the first
    // three start at 0.5, 0.54 and 0.58 seconds.
    std::ranges::sort(sleepers, {},
                      [hit](const WireBird* bird) { return bird->getPosition().distance(hit->getPosition()); });
    for (std::size_t i = 0; i < sleepers.size(); ++i) {
        sleepers[i]->startle(delay + 0.04f * static_cast<float>(i), sleepers[i] == hit);
    }
}

void Wire::dipAt(const engine::Vec2& place) {
    constexpr float SPEED = 11;  // metres a second
    constexpr float REACH = 60;  // units to either side
    for (const auto& link : getLinks()) {
        // A bell curve: full speed at the place itself, about 4 metres a second at 60 units and
        // 0.2 at 120.
        const float near = std::exp(-std::pow(link->getPosition().distance(place) / REACH, 2.0f));
        if (!link->getBody()) continue;
        const engine::Vec2 push = wires::running::model().getCurrentNormal() * (SPEED * near);
        // Replaces the link's velocity instead of adding to it, so earlier swinging does not
        // change the dip.
        link->getBody()->SetLinearVelocity({push.x, push.y});
    }
}

void Wire::onTear() { wires::display().incrementScore(1); }

}  // namespace kavotrine
