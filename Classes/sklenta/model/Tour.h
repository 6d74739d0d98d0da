#pragma once

#include "common/model/Stored.h"

namespace sklenta::model {

// Races that are won one after the other, until a van is first. It outlives the road of each of its races.
class Tour {
public:
    void begin();  // after a defeat, without a coin
    void winRace() { ++race_; }
    void setRace(int race) { race_ = race; }
    int getRace() const { return race_; }  // from 1

    void takeCoin();
    int getScore() const { return coins_; }
    int getBest() const { return best_.get(); }  // of all runs, with this one
    bool isRecord() const { return coins_ > 0 && coins_ > earlierBest_; }

    // Where to hold is shown in the first race, until somebody has taken more coins in a run than that race has.
    bool needsHints() const { return race_ == 1 && earlierBest_ < 35; }

    // Whoever has come to the countdown once needs no more lessons.
    bool hasLearned() const { return learned_.get(); }
    void finishLessons() {
        if (!hasLearned()) learned_.set(true);
    }

private:
    int race_ = 1;
    int coins_ = 0;
    common::Stored<int> best_{"best", 0};
    common::Stored<bool> learned_{"lessonsDone", false};
    int earlierBest_ = best_.get();
};

}  // namespace sklenta::model
