#pragma once

#include <vector>

namespace sklenta::model {

// Races that are won one after the other. It outlives the road of each of its races, but not the program.
class Tour {
public:
    void winRace() { setRace(race_ + 1); }
    void tryAgain() { goTo(race_); }       // after a defeat, with the coins of before the race
    void setRace(int race);                // with the coins of now
    int getRace() const { return race_; }  // from 1

    // In a pause: any race that has been reached. Whoever comes back to the present one has chosen nothing.
    void choose(int race);
    int getChoice() const { return choice_; }
    int getLastRace() const { return int(coinsBefore_.size()); }
    bool beginChosen();  // false when nothing was chosen

    void takeCoin();
    int getScore() const { return coins_; }
    int getBest() const { return best_; }  // of all runs, with this one
    bool isRecord() const { return coins_ > 0 && coins_ > earlierBest_; }

    // Where to hold is shown until somebody has cut nearly all sharp bends of a race.
    void learnBends() { knowsBends_ = true; }
    bool needsHints() const { return !knowsBends_; }

private:
    void goTo(int race);  // with the coins that the run had there

    std::vector<int> coinsBefore_ = {0};  // each race that has been reached
    int race_ = 1;
    int choice_ = 1;
    int coins_ = 0;
    int best_ = 0;
    int earlierBest_ = 0;
    bool knowsBends_ = false;
};

}  // namespace sklenta::model
