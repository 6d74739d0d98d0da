#pragma once

#include "wistomere/model/puzzles/Puzzle.h"
#include "wistomere/view/screens/Page.h"

namespace wistomere {

// The facts of a story, one a line, under its question.
class SummaryLayer : public Page {
public:
    static SummaryLayer* create(Puzzle* puzzle);

private:
    void addFacts(const engine::Size& panel, std::vector<std::string> facts);
};

}  // namespace wistomere
