#pragma once

#include "lumotrine/model/RopeAhead.h"

#include <optional>

namespace lumotrine {

// For a beginner: finds the moment in which one tap is just right, so that the ball can wait for it. In the first level
// the tap leads into a hoop, twice; in the next two over each bomb.
class Lesson {
public:
    enum class Advice { None, Tap, TurnAtThePole };

    static std::optional<Lesson> forLevel(int index);  // none from the fourth on

    // Who taps on and on in the first level is to see a hoop all the same: there the ball hops from the rope only.
    bool keepsHopsLow() const { return !aboutBombs_; }
    Advice advise(const Flight& ball, const RopeAhead& rope);

private:
    explicit Lesson(bool aboutBombs) : aboutBombs_(aboutBombs) {}

    Advice adviseOnTheHoop(const Flight& ball, const RopeAhead& rope);
    static bool isBombDue(const Flight& ball, const RopeAhead& rope);

    bool aboutBombs_;
    bool hasTurned_ = false;
    int hoops_ = 0;  // that it has led to
    std::optional<int> latestRope_;
};

}  // namespace lumotrine
