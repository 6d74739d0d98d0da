#pragma once

#include "lumotrine/model/RopeAhead.h"

#include <optional>

namespace lumotrine {

// For a beginner: finds the moment in which one tap is just right, so that the ball can wait for it. In the first level
// the tap leads into the hoop, in the next three over a bomb, and each level helps less than the one before.
class Lesson {
public:
    enum class Advice { None, Tap, TurnAtThePole };

    static std::optional<Lesson> forLevel(int index);  // none from the fifth on

    // Who taps on and on in the first level is to see a hoop all the same: there the ball hops from the rope only.
    bool keepsHopsLow() const { return !aboutBombs_; }
    Advice advise(const Flight& ball, const RopeAhead& rope);

private:
    explicit Lesson(int ropes) : ropes_(ropes) {}

    Advice adviseOnTheHoop(const Flight& ball, const RopeAhead& rope);
    bool isBombDue(const Flight& ball, const RopeAhead& rope) const;

    bool aboutBombs_ = false;
    bool hasTurned_ = false;
    int ropes_ = 0;  // on which it still helps
    std::optional<int> latestRope_;
};

}  // namespace lumotrine
