#pragma once

#include "common/model/Stored.h"

#include <vector>

namespace sklenta::model {

// Races that are won one after the other. It outlives the road of each of its races, and a new start of the game.
class Tour {
public:
    Tour();

    void winRace();
    void tryAgain();                       // after a defeat, with the coins of before the race
    void setRace(int race);                // with the coins of now
    int getRace() const { return race_; }  // from 1

    // The vans leave as early as it is usual in that race. Each defeat makes it an earlier one.
    int getRivalsRace() const;

    // In a pause: any race that has been reached. Whoever comes back to the present one has chosen nothing.
    void choose(int race);
    int getChoice() const { return choice_; }
    int getLastRace() const { return int(coinsBefore_.size()); }
    bool beginChosen();  // false when nothing was chosen

    void takeCoin();
    int getScore() const { return coins_; }
    int getBest() const { return best_.get(); }  // of all runs, with this one
    bool isRecord() const { return coins_ > 0 && coins_ > earlierBest_; }

    // Where to hold is shown until somebody has cut nearly all sharp bends of a race, and again in one that was lost.
    void learnBends() { knowsBends_.raiseTo(true); }
    bool needsHints() const { return !knowsBends_.get() || defeats_.get() > 0; }

    // Whoever has come to the countdown once needs no more lessons.
    bool hasLearned() const { return learned_.get(); }
    void finishLessons() { learned_.raiseTo(true); }

private:
    void goTo(int race);  // with the coins that the run had there

    std::vector<int> coinsBefore_ = {0};  // each race that has been reached
    int race_ = 1;
    int choice_ = 1;
    int coins_ = 0;
    common::Stored<int> storedRace_{"race", 1};
    common::Stored<int> defeats_{"defeats", 0};          // in this race
    common::Stored<int> patience_{"rivalsPatience", 0};  // races
    common::Stored<int> best_{"best", 0};
    common::Stored<bool> learned_{"lessonsDone", false};
    common::Stored<bool> knowsBends_{"knowsBends", false};
    int earlierBest_ = best_.get();
};

}  // namespace sklenta::model
