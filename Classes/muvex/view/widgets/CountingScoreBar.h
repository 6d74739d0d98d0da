#pragma once

#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/view/widgets/Widget.h"

namespace engine {
class Label;
}

namespace muvex {

// Counts points in a label that bounces with every change. The label belongs to a parent of its own.
class CountingScoreBar : public Widget {
public:
    using Widget::init;
    virtual bool init(engine::Label* label);

    void setScore(int score);
    void increment(int points);
    void decrement();
    int getScore() const { return score_; }
    void updateLabel();

private:
    AtomicRef<engine::Label*> label_;
    int score_ = 0;
};

}  // namespace muvex
