#pragma once

#include <algorithm>

namespace fennoway {

// The points of one game. A step is one fall and one clearing; a streak lasts for as long as every move clears a row.
class Score {
public:
    static constexpr int POINTS_PER_BLOCK = 10;  // of a new shape
    static constexpr int POINTS_PER_LINE = 100;

    // Both are 0 below two.
    static constexpr int getMultiLineBonus(int rows) { return rows < 2 ? 0 : 300 + 300 * (rows - 2); }
    static constexpr int getComboBonus(int steps) { return steps < 2 ? 0 : 250 + 150 * (steps - 2); }

    void add(int points) { points_ += points; }
    void countStep(int rows) {
        streakIndex_ += rows;
        ++comboIndex_;
        highestStreakIndex_ = std::max(highestStreakIndex_, streakIndex_);
        highestComboIndex_ = std::max(highestComboIndex_, comboIndex_);
    }
    void endStreak() { streakIndex_ = comboIndex_ = 0; }

    int getPoints() const { return points_; }
    int getStreakIndex() const { return streakIndex_; }  // rows cleared in this streak
    int getComboIndex() const { return comboIndex_; }    // its steps
    // The running streak counts too.
    int getHighestStreakIndex() const { return highestStreakIndex_; }
    int getHighestComboIndex() const { return highestComboIndex_; }

private:
    int points_ = 0;
    int streakIndex_ = 0;
    int comboIndex_ = 0;
    int highestStreakIndex_ = 0;
    int highestComboIndex_ = 0;
};

}  // namespace fennoway
