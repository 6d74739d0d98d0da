#pragma once

#include "wistomere/model/Running.h"
#include "wistomere/model/WTMGameplayModel.h"
#include "wistomere/model/puzzles/Puzzle.h"

namespace wistomere {

// Two gates and two guards, one of whom lies. It has no story: its facts take the place of one.
class TwoGatesCavePuzzle : public Puzzle {
private:
    bool tell() override {
        onTimelineExit(false);
        if (!model().isMovieModeEnabled()) display().tellFacts(this);
        return true;
    }
};

}  // namespace wistomere
