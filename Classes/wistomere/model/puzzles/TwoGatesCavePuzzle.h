#pragma once

#include "wistomere/model/Running.h"
#include "wistomere/model/WTMGameplayModel.h"
#include "wistomere/model/puzzles/Puzzle.h"

namespace wistomere {

// Two gates and two guards, one of whom lies. It has no story: it opens on its facts, which lie over the question.
class TwoGatesCavePuzzle : public Puzzle {
private:
    bool tell() override {
        onTimelineExit(false);
        if (!running::model().isMovieModeEnabled()) display().addSummaryLayer(this);
        return true;
    }
};

}  // namespace wistomere
