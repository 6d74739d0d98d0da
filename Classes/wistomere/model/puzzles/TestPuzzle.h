#pragma once

#include "wistomere/model/puzzles/Puzzle.h"

namespace wistomere {

bool almostEqual(float a, float b);

// No riddle, but a check for developers: it logs an assertion when an action is out of step with the story.
class TestPuzzle : public Puzzle {
private:
    bool tell() override;
    void check(float progress);

    float lastSeen_ = 0;  // seconds of the story
};

}  // namespace wistomere
