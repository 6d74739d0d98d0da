#pragma once

#include "engine/files/KeyValueStore.h"
#include "muvex/model/collision/PhysicsUnits.h"
#include "tests/Game.h"
#include "wires/Session.h"

#include <box2d/box2d.h>

// What the tests of every game on wires look at. The functions speak of whichever player's game is running.

inline std::string bannerText() {
    const auto* banner = wires::Session::getInstance()->getScene()->getBanners().getManager().getCurrent();
    return banner ? banner->getMessage() : "";
}

// Everything that the physics moves.
inline std::vector<engine::Vec2> bodies() {
    std::vector<engine::Vec2> places;
    const b2World* world = wires::Session::getInstance()->getCollisionWorld()->getWorld();
    for (const b2Body* body = world->GetBodyList(); body; body = body->GetNext()) {
        places.emplace_back(body->GetPosition().x, body->GetPosition().y);
    }
    return places;
}

// Where a player or a ghost was, frame by frame.
struct Track {
    void note(wires::Hopper* hopper) {
        if (hopper->getBody() && hopper->isSyncNodeWithPhysics())
            places.push_back(muvex::toView(hopper->getBody()->GetPosition()));
    }

    // The two are not looked at in the same physics steps, so this one is held against the line between the other's
    // places of that time.
    float furthestFrom(const Track& other) const {
        float furthest = 0;
        for (std::size_t i = 3; i < std::min(places.size(), other.places.size() - 3); ++i) {
            float nearest = 1000;
            for (std::size_t k = i - 3; k < i + 3; ++k) {
                for (int part = 0; part < 4; ++part) {
                    nearest = std::min(nearest,
                                       places[i].distance(other.places[k].lerp(other.places[k + 1], float(part) / 4)));
                }
            }
            furthest = std::max(furthest, nearest);
        }
        return furthest;
    }

    std::vector<engine::Vec2> places;
};

struct WiresTest : GameTest {
    explicit WiresTest(const std::string& game) : GameTest(game) {}

    // Up to the menu.
    void startWith(std::initializer_list<std::pair<const char*, int>> stored) {
        ASSERT_TRUE(start());
        for (const auto& [key, value] : stored) engine::KeyValueStore::get().setInt(key, value);
        ASSERT_TRUE(untilShown("menu"));
    }
};
