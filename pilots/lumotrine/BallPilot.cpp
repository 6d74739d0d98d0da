/*
 * Steers a bouncing ball through hoops by simulating its flight and searching for a series of taps
 * that ends in a dunk. On every third frame the flying loop asks for a decision: the current plan
 * is flown again against the wire as it hangs now, and only when it no longer leads in does a new
 * search begin. The first beat is then taken off the plan, and a tap becomes a press that is
 * released on the next frame. A run must have been entered before flying.
 */
#include "pilots/lumotrine/BallPilot.h"

#include "lumotrine/KVTGameplaySession.h"
#include "lumotrine/model/Running.h"
#include "lumotrine/model/Wire.h"
#include "muvex/model/collision/PhysicsUnits.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/render/nodehelper.h"

#include <box2d/box2d.h>

#include <deque>
#include <unordered_set>

namespace lumotrine {

namespace {

using engine::Vec2;
using State = wires::GameplayController::State;
using wires::Hopper;

constexpr float FRAME = 1 / 60.0f;
// A tap takes one frame to press and one to release, so a beat needs at least two. Simulation and
// live play share this number; a plan only fits when both use the same beat.
constexpr int BEAT = 3;               // frames from one chance of a tap to the next
constexpr float GRAVITY = 35 * 32;    // units a second squared
constexpr float HOP_SPEED = 337.5f;   // units a second
constexpr float TURNING_POINT = 107;  // from the middle of the path

KVTGameplayController& flow() { return *KVTGameplaySession::getInstance()->getController(); }

// The ball in free flight. The path runs straight down.
struct Flight {
    Vec2 at;
    float speed;  // downwards
    float direction;
    wires::SpeedBoost boost;

    static Flight now() {
        PlayerBird* ball = running::model().getPlayer();
        return {muvex::toView(ball->getBody()->GetPosition()), ball->getSpeedAlong({0, -1}),
                static_cast<float>(ball->getHorizontalDirection()), ball->getSpeedBoost()};
    }

    void tap() {
        speed = -HOP_SPEED;
        boost.hop(0.5f);
    }

    void frame() {
        const float before = speed;
        speed = (speed + GRAVITY * FRAME) / (1 + Hopper::DAMPING * FRAME);
        // Speed counts downwards, hence the minus. The weighted mean leans on the new speed: going
        // from 0 to 16, the ball moves at 12 for this frame.
        at += Vec2(Hopper::CROSSING_SPEED * boost.getScale() * direction, -(before + 3 * speed) / 4) * FRAME;
        boost.advance(FRAME);
        if (at.x * direction < TURNING_POINT) return;
        at.x = TURNING_POINT * direction;
        direction = -direction;
        speed *= 0.8f;  // the pole is rough
    }

    // The same for flights that hardly differ.
    int64_t likeness() const {
        // Rounds each measure to a coarse step and packs it into 12 bits, so an x of 10 and one of
        // 14 both give 2. The mask brings negatives into range, -1 becoming 4095, and direction
        // sits above them all.
        int64_t key = direction > 0;
        for (const float measure : {at.x / 6, at.y / 10, speed / 110, boost.getScale() * 2}) {
            key = key * 4096 + (std::lround(measure) & 4095);
        }
        return key;
    }
};

using Plan = std::deque<bool>;  // for each beat: whether it begins with a tap

// The next hoop and what is in the way, as they hang in this frame.
class Course {
public:
    enum class Fate { Flying, Dunked, Lost };

    explicit Course(const Wire& wire) : hoop_(wire.getHoop()->getPosition()) {
        for (const auto& link : wire.getLinks()) {
            if (link->getOpacity() > 0) obstacles_.push_back({link->getPosition(), Hopper::RADIUS + 6});
        }
        for (const auto& bomb : wire.getBirds()) {
            const float radius = muvex::nodehelper::width(bomb) * wires::WireBird::RADIUS_PER_WIDTH;
            obstacles_.push_back({bomb->getPosition(), Hopper::RADIUS + radius + 9});
        }
        for (const Disc& disc : obstacles_) top_ = std::max(top_, disc.at.y + disc.radius);
    }

    bool leadsIn(const Plan& plan) const {
        Flight flight = Flight::now();
        // Two untapped beats follow the plan, since a hoop that has swung a little may be reached
        // slightly later than planned. An empty plan is thus tested as two beats of free flight.
        for (std::size_t beat = 0; beat < plan.size() + 2; ++beat) {
            const Fate fate = flyABeat(flight, beat < plan.size() && plan[beat]);
            if (fate != Fate::Flying) return fate == Fate::Dunked;
        }
        return false;
    }

    // Breadth first, so the quickest. Empty when there is none.
    Plan search() const {
        struct Step {
            Flight flight;
            int before;
            bool tapped;
        };
        // Serves as queue and as tree: each step holds the index of the one before it, which stays
        // valid when the vector grows, as a pointer would not. The root has no tap of its own.
        std::vector<Step> steps{{Flight::now(), -1, false}};
        std::unordered_set<int64_t> seen;
        // With the ball at 300 and the top at 200, taps are tried only up to 260, which keeps the
        // search from climbing away.
        const float ceiling = std::min(steps[0].flight.at.y + 60, top_ + 60);
        for (int i = 0; i < std::ssize(steps) && i < 6000; ++i) {
            for (const bool tap : {false, true}) {
                Flight flight = steps[i].flight;
                if (tap && (flight.speed < -120 || flight.at.y > ceiling || flight.boost.getScale() > 2.2f)) continue;
                const Fate fate = flyABeat(flight, tap);
                // Of flights that hardly differ only the first is followed, as it took no more
                // beats than the later ones; otherwise the branches could double with each beat.
                if (fate == Fate::Flying && seen.insert(flight.likeness()).second) steps.push_back({flight, i, tap});
                if (fate != Fate::Dunked) continue;
                Plan plan{tap};
                // Walks back to the root and stops before it: from step 5 by way of step 2, the
                // plan is the taps of 2, of 5, and this one.
                for (int k = i; k > 0; k = steps[k].before) plan.push_front(steps[k].tapped);
                return plan;
            }
        }
        return {};
    }

    bool isAboutToHit() const {
        Flight flight = Flight::now();
        // Both calls advance the same flight, so this looks two beats, or six frames, ahead. A
        // ball already rising fast is left alone.
        return flight.speed > -100 && (flyABeat(flight, false) == Fate::Lost || flyABeat(flight, false) == Fate::Lost);
    }

private:
    struct Disc {
        Vec2 at;
        float radius;  // with the ball's, and some room
    };

    Fate flyABeat(Flight& flight, bool tap) const {
        if (tap) flight.tap();
        for (int frame = 0; frame < BEAT; ++frame) {
            flight.frame();
            if (flight.at.y > top_) continue;
            if (flight.speed > 0 && flight.at.distance(hoop_) < WireNet::PULL_RADIUS - 3) return Fate::Dunked;
            const auto hits = [&](const Disc& disc) {
                return disc.at.distanceSquared(flight.at) < disc.radius * disc.radius;
            };
            if (std::ranges::any_of(obstacles_, hits) || flight.at.y < hoop_.y - 120) return Fate::Lost;
        }
        return Fate::Flying;
    }

    Vec2 hoop_;
    float top_ = hoop_.y + Hopper::RADIUS;
    std::vector<Disc> obstacles_;
};

// Takes the next beat off the plan.
bool shouldTap(Plan& plan) {
    if (running::model().isWaitingInBubble()) return true;
    const Wire* wire = BallPilot::nextWire();
    if (!wire ||
        running::model().getPlayer()->getPosition().distance(wire->getHoop()->getPosition()) < Hopper::RADIUS + 3)
        return false;

    const Course course(*wire);
    if (!course.leadsIn(plan)) plan = course.search();
    if (plan.empty()) return course.isAboutToHit();
    const bool tap = plan.front();
    plan.pop_front();
    return tap;
}

const pilots::Licence<BallPilot> LICENCE("lumotrine");

}  // namespace

const Wire* BallPilot::nextWire() {
    const Wire* next = nullptr;
    for (const auto& any : running::model().getAllWires()) {
        const auto* wire = static_cast<const Wire*>(any.get());
        if (!wire->getHoop() || wire->getHoop()->isDunked()) continue;
        if (!next || wire->getSequence() < next->getSequence()) next = wire;
    }
    return next;
}

bool BallPilot::enterRun() {
    // flow() needs a session, so its existence is tested first. A run in progress only counts
    // while the ball still waits in the bubble.
    if (KVTGameplaySession::getInstance() && flow().getState() == State::Playing)
        return running::model().isWaitingInBubble();
    if (!player.untilShown("playButton") || !player.untilUncovered()) {
        return false;
    }
    if (flow().getState() == State::GameOver) player.untilGone("arriving");  // until its buttons answer
    if (!player.tap("playButton") || !player.until([] { return running::model().isWaitingInBubble(); })) return false;
    player.seconds(0.8f);
    return true;
}

bool BallPilot::fly(const std::function<bool()>& until) {
    Plan plan;
    bool pressed = false;
    for (int frame = 0; frame < 60 * 300 && !until() && flow().getState() == State::Playing; ++frame) {
        if (std::exchange(pressed, false)) {
            player.run().release();
        } else if (frame % BEAT == 0 && shouldTap(plan)) {
            player.run().press(muvex::VisibleRect::percent(0.5f, 0.2f));
            pressed = true;
        }
        player.run().frame();
        if (onFrame) onFrame();
    }
    if (pressed) player.run().release();
    // The condition decides, not the reason the loop ended: a win that leaves the Playing state
    // still returns true.
    return until();
}

bool BallPilot::dunk(int times) {
    // The target is fixed once, when the lambda is made: with 3 dunks so far, dunk(2) waits for 5.
    return fly([wanted = running::model().getLevelStateTracker().dunks + times] {
        return running::model().getLevelStateTracker().dunks >= wanted;
    });
}

bool BallPilot::winLevel() {
    for (int tries = 0; tries < 5 && enterRun(); ++tries) {
        if (fly([] { return flow().getState() == State::LevelComplete; })) return true;
    }
    return false;
}

// Won or lost, it ends in the bubble of the next run, when the banners have gone.
bool BallPilot::playOn() {
    if (!enterRun() || !fly([] { return flow().getState() != State::Playing; }) || !enterRun()) return false;
    return player.untilGone("notification");
}

bool BallPilot::beginPlay() {
    return player.start() && enterRun() && fly([] { return !running::model().isWaitingInBubble(); });
}

bool BallPilot::findsFirstWin() { return player.untilShown("playButton") && flow().getLevelIndex() == 1; }

bool BallPilot::findsProgress() {
    return player.untilShown("playButton") && flow().getLevelIndex() >= 2 &&
           running::model().getRecord(wires::LevelType::SunnySky) >= 5;
}

}  // namespace lumotrine
