#pragma once

#include "wistomere/model/puzzles/Puzzle.h"
#include "wistomere/view/screens/Page.h"

namespace wistomere {

// The answer in words, and the question whether the player had found it.
class SolutionLayer : public Page {
public:
    static SolutionLayer* create(Puzzle* puzzle);

private:
    void goOnToFeedback(Puzzle* puzzle);
    static void addTurningEdge(Node* next);
};

}  // namespace wistomere
