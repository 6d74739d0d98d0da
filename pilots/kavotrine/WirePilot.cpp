#include "pilots/kavotrine/WirePilot.h"

#include "kavotrine/KVTGameplaySession.h"
#include "muvex/model/collision/PhysicsUnits.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/render/nodehelper.h"
#include "wires/model/Display.h"

#include <box2d/box2d.h>

namespace kavotrine {

namespace {

using engine::Vec2;
using State = wires::GameplayController::State;
using wires::Hopper;

constexpr float STEP = 1 / 120.0f;
constexpr float GRAVITY = 20 * 32;    // units a second squared
constexpr float HOP_SPEED = 225;      // units a second
constexpr float TURNING_POINT = 105;  // from the middle of the path
constexpr float TOP_SPEED = 430;      // faster, and far from all sleepers, a beginner is caught in a bubble

KVTGameplayModel& game() { return *KVTGameplaySession::getInstance()->getModel(); }
KVTGameplayController& flow() { return *KVTGameplaySession::getInstance()->getController(); }

// Where the bird is going if nobody taps. The path runs straight down.
struct Flight {
    Vec2 at;
    float speed;  // downwards
    float direction;
    float time = 0;

    static Flight now() {
        wires::PlayerBird* bird = game().getPlayer();
        return {muvex::toView(bird->getBody()->GetPosition()), bird->getSpeedAlong({0, -1}),
                static_cast<float>(bird->getHorizontalDirection())};
    }
    Flight afterATap() const { return {at, -HOP_SPEED, direction}; }

    void step() {
        speed = (speed + GRAVITY * STEP) / (1 + Hopper::DAMPING * STEP);
        at += Vec2(Hopper::CROSSING_SPEED * direction, -speed) * STEP;
        time += STEP;
        if (at.x * direction < TURNING_POINT) return;
        direction = -direction;
        speed -= std::clamp(speed, -Hopper::CROSSING_SPEED, Hopper::CROSSING_SPEED);  // the wall is rough
    }
};

// The next wire as it hangs and sways in this frame.
class Outlook {
public:
    explicit Outlook(const wires::Wire& wire) {
        for (const auto& link : wire.getLinks()) links_.push_back(discOf(link, 0));
        for (const auto& bird : wire.getBirds()) {
            sleepers_.push_back(discOf(bird, muvex::nodehelper::width(bird) * wires::WireBird::RADIUS_PER_WIDTH));
        }
    }

    // How close the flight comes to a sleeper before it meets the wire; nothing when it gets too fast for that.
    std::optional<float> clearanceToTheWire(Flight flight) const {
        float closest = FAR;
        for (; closest > -10; flight.step()) {
            const float clearance = clearanceOf(sleepers_, flight);
            if (flight.speed > TOP_SPEED && clearance > 30) return std::nullopt;
            closest = std::min(closest, clearance);
            if (clearanceOf(links_, flight) < 0) break;
        }
        return closest;
    }

    // From the sleepers and the wire, for so many seconds.
    float clearanceFor(float seconds, Flight flight) const {
        float closest = FAR;
        for (; flight.time < seconds; flight.step()) {
            closest = std::min({closest, clearanceOf(sleepers_, flight), clearanceOf(links_, flight)});
        }
        return closest;
    }

private:
    static constexpr float FAR = 1000;

    struct Disc {
        Vec2 at;
        Vec2 speed;
        float radius;
    };

    static Disc discOf(muvex::CollisionEntity* thing, float radius) {
        const b2Body* body = thing->getBody();
        return {muvex::toView(body->GetPosition()), muvex::toView(body->GetLinearVelocity()), radius};
    }

    static float clearanceOf(const std::vector<Disc>& discs, const Flight& flight) {
        const float ahead = std::min(flight.time, 0.15f);  // later the swing turns round
        float clearance = FAR;
        for (const Disc& disc : discs) {
            const Vec2 place = disc.at + disc.speed * ahead;
            if (std::abs(place.y - flight.at.y) > 80) continue;
            clearance = std::min(clearance, place.distance(flight.at) - disc.radius - Hopper::RADIUS);
        }
        return clearance;
    }

    std::vector<Disc> links_;
    std::vector<Disc> sleepers_;
};

// Lightning is announced by a faint flash, and an owl looks angry before it changes seats.
bool isAboutToChange(const wires::Wire& wire) {
    using Mood = wires::WireBird::WireBirdState;
    const engine::Node* flash = wires::display().overlayLayer()->getChildByName(wires::LevelSession::THUNDER_NAME);
    return (flash && flash->isVisible()) || wire.getLinks().front()->isElectrified() ||
           std::ranges::any_of(wire.getBirds(), [](const auto& bird) { return bird->getState() != Mood::Sitting; });
}

// A gap beside a wall is narrow: the longer the pilot has waited, the less room it asks for.
bool shouldTap(bool throughTheGap, float secondsWaited) {
    const wires::Wire* wire = game().getLevelSession()->getTopMostWire();
    const Flight flight = Flight::now();
    const bool fast = flight.speed > TOP_SPEED - 20;
    if (!wire || flight.at.y > wire->getLinks().front()->getPositionY() + 200) return fast;

    const Outlook outlook(*wire);
    const bool waits = isAboutToChange(*wire);
    const float room = std::max(3.0f, 9 - secondsWaited / 3);
    const auto leadsThere = [&](const Flight& candidate, float margin) {
        const auto clearance = waits ? std::nullopt : outlook.clearanceToTheWire(candidate);
        return clearance && (throughTheGap || wire->isRecordWire() ? *clearance > margin : *clearance < -9);
    };
    if (leadsThere(flight, room - 1)) return false;

    // The height of its hovering wanders, or it might pass the gap at the same wrong moment for ever.
    const float distance = 20 + 8 * std::sin(secondsWaited);
    const float ahead = outlook.clearanceFor(0.08f, flight);
    if (ahead < distance) {
        // Between the sleepers the way back may be worse than the way on.
        const float back = outlook.clearanceFor(0.15f, flight.afterATap());
        const bool noWayBack = back < 2 && !waits && back < outlook.clearanceToTheWire(flight).value_or(-10);
        return !noWayBack && flight.speed > (ahead < 8 ? -200 : -100);
    }
    return fast || (flight.speed > -100 && leadsThere(flight.afterATap(), room));
}

const pilots::Licence<WirePilot> LICENCE("kavotrine");

}  // namespace

bool WirePilot::enterRun() {
    if (!player.untilShown("playButton") || !player.untilUncovered()) {
        return false;
    }
    if (flow().getState() == State::GameOver) player.untilGone("arriving");  // until its buttons answer
    if (!player.tap("playButton") || !player.until([] { return flow().getState() == State::Playing; })) return false;
    player.seconds(0.8f);
    return game().isWaitingInBubble();
}

bool WirePilot::fly(bool throughTheGap, const std::function<bool()>& done) {
    bool pressed = false;
    float waited = 0;  // seconds since the last point
    for (int frame = 0; frame < 60 * 600 && !done() && flow().getState() == State::Playing; ++frame) {
        if (std::exchange(pressed, false)) {
            player.run().release();
        } else if (game().isWaitingInBubble() ||
                   (game().getPlayer()->isSyncNodeWithPhysics() && shouldTap(throughTheGap, waited))) {
            player.run().press(muvex::VisibleRect::percent(0.5f, 0.2f));
            pressed = true;
        }
        const int score = flow().getScore();
        player.run().frame();
        waited = flow().getScore() == score ? waited + 1 / 60.0f : 0;
        if (onFrame) onFrame();
    }
    if (pressed) player.run().release();
    return done();
}

bool WirePilot::flyTo(int score) {
    return fly(true, [score] { return flow().getScore() >= score; }) && flow().getState() == State::Playing;
}

bool WirePilot::endRun() {
    return fly(false, [] { return flow().getState() == State::GameOver; });
}

bool WirePilot::crash() {
    if (!endRun()) return false;
    player.seconds(1.2f);
    return true;
}

bool WirePilot::playRun(int score) { return enterRun() && flyTo(score) && crash(); }

bool WirePilot::beginPlay() {
    return player.start() && enterRun() && fly(true, [] { return !game().isWaitingInBubble(); });
}

bool WirePilot::findsFirstWin() {
    return player.untilShown("playButton") && game().getRecord(wires::LevelType::SunnySky) >= 1;
}

bool WirePilot::findsProgress() {
    return player.untilShown("playButton") && game().getRecord(wires::LevelType::SunnySky) >= GOAL;
}

}  // namespace kavotrine
