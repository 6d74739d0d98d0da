/*
 * Drags a finger over small test scenes and checks that each scene responds. The type argument
 * picks the overload that knows the scene, and the running prototype is cast to that type
 * unchecked, so the two must match. The overloads that press leave the finger down; the caller
 * lifts it and gives the scene time to settle before it returns the answer.
 */
#include "pilots/cockpit/Pilot.h"
#include "test/BazierTurn.h"
#include "test/HillGenerator.h"
#include "test/Main.h"
#include "test/SpringRevoluteJoint.h"
#include "test/polygon/LineOnGrid.h"
#include "test/polygon/PolygonOnGrid.h"
#include "test/polygon/RopeWeaving.h"

#include <box2d/b2_body.h>

namespace {

using engine::Vec2;

// A prototype has no goal: its pilot drags there and back, and sees whether it answers.
template <class Kind>
class PrototypePilot : public pilots::Pilot {
public:
    using Pilot::Pilot;

    bool reachGoal() override { return playOn(); }
    bool playOn() override {
        const bool answered = tryOut(static_cast<const Kind&>(*test::Main::getPrototype()));
        player.run().release();
        player.seconds(2);
        return answered;
    }

private:
    bool tryOut(const test::SpringRevoluteJoint& scene) {
        const float before = scene.getSled()->GetPosition().x;
        const float push = before > 5 ? -120 : 120;  // towards the middle
        player.run().press({160, 100});
        player.lead({{160 + push, 100}}, 12);
        // A product above zero means the same sign: a push of -120 with a sled speed of -2 gives
        // 240. Sled and lever must both follow the push.
        return scene.getSled()->GetLinearVelocity().x * push > 0 && scene.getLever()->GetAngle() * push > 0;
    }

    bool tryOut(const test::BazierTurn& scene) {
        player.run().press({160, 100});
        player.lead({{220, 100}});
        // Read while the finger is still at the far end, because it goes back to its start next.
        const bool bent = scene.getOffset() > 50;
        player.lead({{160, 100}});
        return bent;
    }

    bool tryOut(const test::HillGenerator& scene) {
        player.run().press({280, 100});
        player.lead({{40, 200}});
        const bool moved = scene.getLayer()->getPositionX() < -200;
        player.lead({{280, 100}});
        return moved;
    }

    bool tryOut(const test::LineOnGrid& scene) {
        player.run().press({70, 70});
        player.lead({{250, 400}, {250, 70}});
        return scene.getGrid()->getLitCells().size() == 10;
    }

    // Every touch leaves a corner for good, so this one draws for a long time.
    bool tryOut(const test::PolygonOnGrid& scene) {
        // Only a first try needs the opening edge, as the corners of earlier tries are still
        // there.
        if (scene.getPoints().empty()) player.drag({65, 65}, {255, 65});
        player.run().press({255, 100});
        player.lead({{255, 400}, {65, 400}, {160, 400}}, 300);
        return scene.getGrid()->getLitCells().contains({16, 20});
    }

    bool tryOut(const test::RopeWeaving& scene) {
        player.run().press({120, 160});
        player.lead({{140, 270}, {270, 270}, {270, 130}});
        // Noted before the finger goes back, since unwinding must end with a single point.
        const bool wound = scene.getPoints().size() > 2;
        player.lead({{270, 270}, {140, 270}, {120, 160}});
        return wound && scene.getPoints().size() == 1;
    }
};

const pilots::Licence<PrototypePilot<test::SpringRevoluteJoint>> SPRING("test-spring");
const pilots::Licence<PrototypePilot<test::BazierTurn>> TURN("test-turn");
const pilots::Licence<PrototypePilot<test::HillGenerator>> HILL("test-hill");
const pilots::Licence<PrototypePilot<test::LineOnGrid>> LINE("test-line");
const pilots::Licence<PrototypePilot<test::PolygonOnGrid>> POLYGON("test-polygon");
const pilots::Licence<PrototypePilot<test::RopeWeaving>> ROPE("test-rope");

}  // namespace
