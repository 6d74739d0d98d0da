#pragma once

#include "wistomere/model/puzzles/Puzzle.h"

namespace wistomere {

// Two gates and two guards, one of whom lies. It has no story: its facts are all there is to know.
class TwoGatesCavePuzzle : public Puzzle {
private:
    bool tell() override {
        onTimelineExit(false);
        return true;
    }
};

}  // namespace wistomere
