#pragma once

#include "wistomere/model/puzzles/Puzzle.h"
#include "wistomere/view/screens/Page.h"

#include <limits>

namespace wistomere {

// The facts of a story, one a line, under its question.
class SummaryLayer : public Page {
public:
    static SummaryLayer* create(Puzzle* puzzle);
    static SummaryLayer* createTelling(Puzzle* puzzle);  // in place of a story: they come one by one

private:
    using TouchListener = muvex::ScrollItemListWidget::TouchListener;

    void build(Puzzle* puzzle, TouchListener onTouch);
    void addFacts(const engine::Size& panel, std::vector<std::string> facts, TouchListener onTouch);
    void tellOneByOne();
    void tellAll();
    void inviteToQuestion();  // a tap leads on from now on
    void rollOnTo(int line);  // from 0; it stays where it is when the line is in sight

    muvex::ScrollItemListWidget* list_ = nullptr;
    Node* continue_ = nullptr;  // null unless they are told one by one
    int lines_ = 0;
    int told_ = std::numeric_limits<int>::max();  // of the lines; the others are hidden
};

}  // namespace wistomere
