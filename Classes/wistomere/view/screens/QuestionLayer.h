#pragma once

#include "wistomere/model/puzzles/Puzzle.h"
#include "wistomere/view/screens/Page.h"

namespace wistomere {

// Asks the riddle when its story is over, and offers the story again, its facts, a hint and the answer. In movie mode
// it offers nothing, and counts down to the answer.
class QuestionLayer : public Page {
public:
    static QuestionLayer* create(Puzzle* puzzle);

private:
    void dropClock();
    void addChoices(Puzzle* puzzle);
    void addCountdown(Node* question);
};

}  // namespace wistomere
