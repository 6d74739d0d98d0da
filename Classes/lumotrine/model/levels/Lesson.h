#pragma once

#include "lumotrine/model/RopeAhead.h"

#include <optional>

namespace lumotrine {

// For a beginner: finds the moment in which one tap is just right. In the first level it leads into a hoop, twice, and
// in the second over each bomb; for those the ball waits. In the third there is only a hint in time.
class Lesson {
public:
    enum class Advice { None, Tap, TapSoon, TurnAtThePole };

    static std::optional<Lesson> forLevel(int index);  // none from the fourth on

    // Who taps on and on in the first level is to see a hoop all the same: there the ball hops from the rope only.
    bool keepsHopsLow() const { return !aboutBombs_; }
    Advice advise(const Flight& ball, const RopeAhead& rope);

private:
    explicit Lesson(int level) : aboutBombs_(level > 0), waits_(level < 2) {}

    Advice adviseOnTheHoop(const Flight& ball, const RopeAhead& rope);
    static bool isBombDue(const Flight& ball, const RopeAhead& rope);

    bool aboutBombs_;
    bool waits_;
    bool hasTurned_ = false;
    int hoops_ = 0;  // that it has led to
    std::optional<int> latestRope_;
};

}  // namespace lumotrine
