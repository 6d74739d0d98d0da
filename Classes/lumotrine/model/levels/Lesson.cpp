#include "lumotrine/model/levels/Lesson.h"

#include "wires/model/player/Hopper.h"

#include <array>

namespace lumotrine {

namespace {

constexpr std::array ROPES{2, 5, 3, 1};  // with help, for each level

Flight hopped(Flight ball, float seconds = 0) {
    ball.at.x += wires::Hopper::CROSSING_SPEED * ball.direction * seconds;
    ball.hop();
    return ball;
}

}  // namespace

std::optional<Lesson> Lesson::forLevel(int index) {
    if (index < 0 || index >= std::ssize(ROPES)) return std::nullopt;
    Lesson lesson(ROPES[index]);
    lesson.aboutBombs_ = index > 0;
    return lesson;
}

Lesson::Advice Lesson::advise(const Flight& ball, const RopeAhead& rope) {
    const bool newRope = latestRope_ != rope.getSequence();
    if (newRope && ropes_ == 0) return Advice::None;
    const Advice advice = !aboutBombs_            ? adviseOnTheHoop(ball, rope)
                          : isBombDue(ball, rope) ? Advice::Tap
                                                  : Advice::None;
    if (advice != Advice::Tap) return advice;
    if (newRope) --ropes_;
    latestRope_ = rope.getSequence();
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
    if (!leaves || !atThePole || std::exchange(hasTurned_, true)) return Advice::None;
    return Advice::TurnAtThePole;
}

// As late as a single tap still carries the ball over it.
bool Lesson::isBombDue(const Flight& ball, const RopeAhead& rope) const {
    constexpr float SOON = 0.4f, LAST_CHANCE = 0.07f, FLIGHT = 0.8f;
    const RopeAhead::Meeting next = rope.meet(ball, SOON);
    return next.bomb && (next.seconds < LAST_CHANCE || !rope.meet(hopped(ball), FLIGHT).bomb);
}

}  // namespace lumotrine
