#pragma once

#include "wistomere/model/puzzles/Puzzle.h"
#include "wistomere/view/screens/Page.h"

namespace wistomere {

// The facts of a story, one a line, under its question.
class SummaryLayer : public Page {
public:
    static SummaryLayer* create(Puzzle* puzzle);
    static SummaryLayer* createTelling(Puzzle* puzzle);  // in place of a story: they come one by one

private:
    void addFacts(const engine::Size& panel, std::vector<std::string> facts);
    void tellOneByOne();
    void tellAll();  // and invite to go on to the question

    muvex::ScrollItemListWidget* list_ = nullptr;
    Node* back_ = nullptr;
    int lines_ = 0;
};

}  // namespace wistomere
