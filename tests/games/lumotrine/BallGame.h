/*
 * Brings the ball to an exact place in a running level, for tests that can't leave that to the
 * pilot. hoverInLevel enters the run and keeps the ball up while the ropes settle; dropOn and
 * dropThroughTheNextHoop then let it fall. hover holds the ball just as long as it lets time pass,
 * so afterwards the ball is free again.
 */
#pragma once

#include "lumotrine/KVTGameplaySession.h"
#include "lumotrine/model/Running.h"
#include "lumotrine/model/Wire.h"
#include "pilots/lumotrine/BallPilot.h"
#include "tests/wires/WiresTest.h"

namespace lumotrine {

using State = KVTGameplayController::State;

constexpr engine::Vec2 OPEN_SKY(160, 100);
constexpr const char* LEVEL_KEY = "lumotrineplevelidx";

inline KVTGameplayController& flow() { return *KVTGameplaySession::getInstance()->getController(); }
inline PlayerBird& ball() { return *running::model().getPlayer(); }

struct BallGame : WiresTest {
    BallGame() : WiresTest("lumotrine") {}

    // Out of the bubble, and held there until the ropes hang still.
    bool hoverInLevel(int index) {
        startWith({{LEVEL_KEY, index}});
        if (!pilot.enterRun()) return false;
        tap(OPEN_SKY);
        hover(4);
        return true;
    }

    void hover(float time) {
        ball().pauseGravityFor(time);
        seconds(time);
    }

    // From just above, after the camera has come there.
    void dropOn(const std::function<engine::Vec2()>& place) {
        // The place is asked anew in each of the 20 frames, because ropes and hoops may swing
        // meanwhile.
        for (int frame = 0; frame < 20; ++frame) {
            ball().setBodyPosition(place() + engine::Vec2(0, 45));
            ball().getBody()->SetLinearVelocity({0, 0});
            run().frame();
        }
        ball().setBodyPosition(place() + engine::Vec2(-5.0f * float(ball().getHorizontalDirection()), 22));
        ball().getBody()->SetLinearVelocity({0, -10});
    }

    // Whatever its aim, without a tap.
    bool dropThroughTheNextHoop() {
        // Holds its own reference, so that the hoop can still be asked if its wire lets go of it.
        const engine::RefPtr<WireNet> hoop = BallPilot::nextWire()->getHoop();
        dropOn([&] { return hoop->getPosition(); });
        return until([&] { return hoop->isDunked(); }, 2);
    }

    BallPilot pilot{*this};
};

}  // namespace lumotrine
