/*
 * Tries out taps on copies of the ball's flight and advises one when the outcome is right. The
 * first level tests the way into the hoop, the next two the way over a bomb, and only the first
 * counts the ropes.
 */
#include "lumotrine/model/levels/Lesson.h"

#include "wires/model/player/Hopper.h"

namespace lumotrine {

namespace {

Flight hopped(Flight ball, float seconds = 0) {
    ball.at.x += wires::Hopper::CROSSING_SPEED * ball.direction * seconds;
    ball.hop();
    return ball;
}

}  // namespace

std::optional<Lesson> Lesson::forLevel(int index) {
    constexpr int LEVELS = 3;
    return index >= 0 && index < LEVELS ? std::optional(Lesson(index)) : std::nullopt;
}

Lesson::Advice Lesson::advise(const Flight& ball, const RopeAhead& rope) {
    if (aboutBombs_) return !isBombDue(ball, rope) ? Advice::None : waits_ ? Advice::Tap : Advice::TapSoon;
    constexpr int HOOPS = 2;
    const bool newRope = latestRope_ != rope.getSequence();
    if (newRope && hoops_ == HOOPS) return Advice::None;
    const Advice advice = adviseOnTheHoop(ball, rope);
    // A rope counts once, at its first Tap. After two such ropes the second is still advised on,
    // but new ones get None.
    if (advice == Advice::Tap && newRope) {
        ++hoops_;
        latestRope_ = rope.getSequence();
    }
    return advice;
}

// A little later the tap has to lead in, too: then the aim is good.
Lesson::Advice Lesson::adviseOnTheHoop(const Flight& ball, const RopeAhead& rope) {
    constexpr float FLIGHT = 0.9f, LATER = 0.06f, NEAR_THE_POLE = 45;
    if (!rope.bears(ball)) return Advice::None;
    const auto leadsIn = [&](const Flight& hop) { return rope.meet(hop, FLIGHT).withTheHoop; };
    if (leadsIn(hopped(ball)) && leadsIn(hopped(ball, LATER))) return Advice::Tap;

    const bool leaves = (rope.getHoop().x - ball.at.x) * ball.direction < 0;
    const bool atThePole = Flight::TURNING_POINT - ball.at.x * ball.direction < NEAR_THE_POLE;
    // The exchange comes last, so the one hint is used up only when it is really given.
    if (!leaves || !atThePole || std::exchange(hasTurned_, true)) return Advice::None;
    return Advice::TurnAtThePole;
}

// When a single tap carries the ball over it, also if the rope swings a little.
bool Lesson::isBombDue(const Flight& ball, const RopeAhead& rope) {
    constexpr float SOON = 0.4f, LAST_CHANCE = 0.07f, FLIGHT = 0.8f, ROOM = 5;
    const RopeAhead::Meeting next = rope.meet(ball, SOON);
    // With a bomb 0.3 seconds ahead and another in the way of the hop, the advice holds back until
    // less than 0.07 seconds are left, then comes anyway.
    return next.bomb && (next.seconds < LAST_CHANCE || !rope.meet(hopped(ball), FLIGHT, ROOM).bomb);
}

}  // namespace lumotrine
