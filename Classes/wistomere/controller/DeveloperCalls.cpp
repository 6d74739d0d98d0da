/*
 * Registers named calls that drive the running game from scripts. Those that open a puzzle share
 * one pattern: close what is open, then hand the new puzzle to the model.
 */
#include "wistomere/controller/DeveloperCalls.h"

#include "engine/app/DeveloperFunctions.h"
#include "wistomere/controller/Running.h"
#include "wistomere/model/puzzles/TestPuzzle.h"

#include <cstdlib>

namespace wistomere {

void offerDeveloperCalls() {
    using engine::DeveloperFunctions;
    const auto opener = [](Puzzle::Mode mode) {
        return [mode](const std::string& number) {
            // The model asserts that no puzzle is open when it starts one, so the old one goes
            // first. Text that isn't a number becomes 0, which is refused, and the player lands at
            // the list.
            running::controller().closePuzzle();
            return running::model().loadPuzzle(std::atoi(number.c_str()), mode);
        };
    };
    DeveloperFunctions::addWithArgument("story", opener(Puzzle::Mode::Story));
    DeveloperFunctions::addWithArgument("hint", opener(Puzzle::Mode::Hint));
    DeveloperFunctions::addWithArgument("solution", opener(Puzzle::Mode::Solution));
    DeveloperFunctions::addWithArgument("time", [](const std::string& seconds) {
        // A duration of 0 jumps at once; without an open puzzle nothing moves and the call returns
        // false.
        running::model().rewindTimelineTo(std::strtof(seconds.c_str(), nullptr), 0);
        return running::model().getPuzzle() != nullptr;
    });
    DeveloperFunctions::add("selfCheck", [] {
        running::controller().closePuzzle();
        auto* story = engine::autoreleased(new TestPuzzle);
        story->setPuzzleIndex(1);  // its figure is from there, and so are its last pages
        running::model().play(story);
    });
}

}  // namespace wistomere
