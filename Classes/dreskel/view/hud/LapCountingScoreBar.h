#pragma once

#include "engine/scene/Label.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/view/widgets/Widget.h"

namespace dreskel {

// "3/10": the lap that is being raced, and how many there are. The last one is gold. Only its label is shown, by
// whoever owns it.
class LapCountingScoreBar : public muvex::Widget {
public:
    static LapCountingScoreBar* create();
    bool init() override;

    engine::Label* getLabel() const { return label_; }
    void setScore(int score, int maxScore);
    void setScore(int score) { setScore(score, maxScore_); }
    void setMaxScore(int maxScore) { setScore(score_, maxScore); }
    int getScore() const { return score_; }
    int getMaxScore() const { return maxScore_; }

private:
    void updateLabel();

    muvex::AtomicRef<engine::Label*> label_;
    int score_ = 0;
    int maxScore_ = 0;
};

}  // namespace dreskel
