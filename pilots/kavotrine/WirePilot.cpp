#include "pilots/kavotrine/WirePilot.h"

#include "kavotrine/KVTGameplaySession.h"
#include "muvex/model/collision/PhysicsUnits.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/render/nodehelper.h"
#include "pelkin/LoadingScene.h"

#include <box2d/box2d.h>

namespace kavotrine {

namespace {

using engine::Vec2;
using State = wires::GameplayController::State;
using wires::Hopper;

constexpr float STEP = 1 / 120.0f;
constexpr float GRAVITY = 20 * 32;    // units a second squared
constexpr float TURNING_POINT = 105;  // from the middle of the path
constexpr float TOP_SPEED = 430;      // faster, a beginner is caught in a bubble

KVTGameplayModel& game() { return *KVTGameplaySession::getInstance()->getModel(); }
KVTGameplayController& flow() { return *KVTGameplaySession::getInstance()->getController(); }

// Where the bird is going if nobody taps. The path runs straight down.
struct Fall {
    Vec2 at;
    float speed;  // downwards
    float direction;

    static Fall now() {
        wires::PlayerBird* bird = game().getPlayer();
        return {muvex::toView(bird->getBody()->GetPosition()), bird->getSpeedAlong({0, -1}),
                static_cast<float>(bird->getHorizontalDirection())};
    }

    void step() {
        speed = (speed + GRAVITY * STEP) / (1 + Hopper::DAMPING * STEP);
        at += Vec2(Hopper::CROSSING_SPEED * direction, -speed) * STEP;
        if (at.x * direction >= TURNING_POINT) direction = -direction;
    }
};

enum class Landing { Sleeper, Wire, Unsure };

float clearanceOfSleepers(const wires::Wire& wire, const Vec2& at) {
    float clearance = 1000;
    for (const auto& sleeper : wire.getBirds()) {
        const float radius = muvex::nodehelper::width(sleeper) * wires::WireBird::RADIUS_PER_WIDTH;
        const Vec2 middle = muvex::toView(sleeper->getBody()->GetPosition());
        clearance = std::min(clearance, middle.distance(at) - radius - Hopper::RADIUS);
    }
    return clearance;
}

bool touchesLink(const wires::Wire& wire, const Vec2& at) {
    return std::ranges::any_of(wire.getLinks(),
                               [&](const auto& link) { return link->getPosition().distance(at) < Hopper::RADIUS; });
}

Landing foresee(const wires::Wire& wire) {
    constexpr float MARGIN = 5;  // the wire sways
    float closest = 1000;
    for (Fall fall = Fall::now(); fall.speed < TOP_SPEED; fall.step()) {
        closest = std::min(closest, clearanceOfSleepers(wire, fall.at));
        if (closest < -MARGIN) return Landing::Sleeper;
        if (touchesLink(wire, fall.at)) return closest > MARGIN ? Landing::Wire : Landing::Unsure;
    }
    return Landing::Unsure;
}

// The height at which a bird can cross from wall to wall above everything on the wire.
float safeHeight(const wires::Wire& wire) {
    float top = wire.getLinks().front()->getPositionY();
    for (const auto& sleeper : wire.getBirds()) {
        top = std::max(top, sleeper->getPositionY() + muvex::nodehelper::width(sleeper) / 2);
    }
    return top + Hopper::RADIUS + 12;
}

// Lightning is announced by a faint flash, and an owl looks angry before it changes seats.
bool isAboutToChange(const wires::Wire& wire) {
    using Sitting = wires::WireBird::WireBirdState;
    const engine::Node* flash = KVTGameplaySession::getInstance()
                                    ->getView()
                                    ->getLayer(muvex::viewlayer::plain)
                                    ->getChildByName(wires::LevelSession::THUNDER_NAME);
    return (flash && flash->isVisible()) || wire.getLinks().front()->isElectrified() ||
           std::ranges::any_of(wire.getBirds(), [](const auto& bird) { return bird->getState() != Sitting::Sitting; });
}

class Decision {
public:
    explicit Decision(bool throughTheGap) : wanted_(throughTheGap ? Landing::Wire : Landing::Sleeper) {}

    bool shouldTap() {
        const wires::Wire* wire = game().getLevelSession()->getTopMostWire();
        const Fall fall = Fall::now();
        if (!wire) return fall.speed > TOP_SPEED - 30;
        const bool low = fall.at.y - fall.speed * 4 * STEP < safeHeight(*wire);
        // Between the sleepers it is too late to turn back.
        if (diving_ == wire->getSequence() && low) return false;
        const Landing wanted = wire->isRecordWire() ? Landing::Wire : wanted_;
        diving_ = !isAboutToChange(*wire) && foresee(*wire) == wanted ? wire->getSequence() : -1;
        if (diving_ >= 0) return false;
        // An uneven rhythm, or it might pass the gap at the same wrong moment for ever.
        const bool early = fall.speed > 60 && fall.at.y < safeHeight(*wire) + 40 && ++hovered_ % 37 == 0;
        return (low && fall.speed > -100) || early || fall.speed > TOP_SPEED - 30;
    }

private:
    Landing wanted_;
    int diving_ = -1;  // the number of the wire
    int hovered_ = 0;  // frames
};

const pilots::Licence<WirePilot> LICENCE("kavotrine");

}  // namespace

bool WirePilot::enterRun() {
    if (!player.untilShown("playButton") || !player.until([] { return !pelkin::LoadingScene::isTransitioning(); })) {
        return false;
    }
    if (!player.tap("playButton") || !player.until([] { return flow().getState() == State::Playing; })) return false;
    player.seconds(0.8f);
    return game().isWaitingInBubble();
}

bool WirePilot::fly(bool throughTheGap, const std::function<bool()>& done) {
    Decision decision(throughTheGap);
    bool pressed = false;
    for (int frame = 0; frame < 60 * 600 && !done() && flow().getState() == State::Playing; ++frame) {
        if (std::exchange(pressed, false)) {
            player.run().release();
        } else if (game().isWaitingInBubble() ||
                   (game().getPlayer()->isSyncNodeWithPhysics() && decision.shouldTap())) {
            player.run().press(muvex::VisibleRect::percent(0.5f, 0.2f));
            pressed = true;
        }
        player.run().frame();
        if (onFrame) onFrame();
    }
    if (pressed) player.run().release();
    return done();
}

bool WirePilot::flyTo(int score) {
    return fly(true, [score] { return flow().getScore() >= score; }) && flow().getState() == State::Playing;
}

bool WirePilot::crash() {
    if (!fly(false, [] { return flow().getState() == State::GameOver; })) return false;
    player.seconds(1.2f);
    return true;
}

bool WirePilot::playRun(int score) { return enterRun() && flyTo(score) && crash(); }

bool WirePilot::findsProgress() {
    return player.untilShown("playButton") && game().getRecord(wires::LevelType::SunnySky) >= GOAL;
}

}  // namespace kavotrine
