/*
 * Logs wins and endless scores and raises the stored bests. A win counts once until
 * setLevelIndex() sets a level again.
 */
#include "shapes/progress/Career.h"

#include "engine/services/Social.h"

#include <utility>

namespace shapes {

using engine::Social;

void Career::keepWin() {
    // completeLevel() calls this too, so a win already kept in its own frame is neither logged nor
    // raised twice.
    if (std::exchange(winKept_, true)) return;
    const std::string again = levelIndex_ < getHighestLevelIndex() ? " Again" : "";
    const std::string index = std::to_string(levelIndex_);
    Social::get().logEvent("Level Complete" + again, {{"value", index}});
    Social::get().logEvent("Achieved Level" + again + " " + index);
    openedLevel_ = highestLevelIndex_.raiseTo(levelIndex_ + 1);
}

void Career::completeLevel() {
    keepWin();
    setLevelIndex(levelIndex_ + 1);
}

void Career::completeEndlessLevel(int score) {
    Social::get().logEvent("Endless Score", {{"value", std::to_string(score)}});
    endlessScore_ = score;
    // Must come before raiseTo(), or a best would be compared with itself.
    newBest_ = score > getHighestEndlessScore();
    highestEndlessScore_.raiseTo(score);
}

}  // namespace shapes
