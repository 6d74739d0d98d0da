#pragma once

#include "engine/scene/Label.h"
#include "muvex/model/core/ScreenObject.h"

namespace quorvel {

// A number in a small box that jumps when it changes. It counts up, or down from a start.
class CountBox : public muvex::ScreenObject {
public:
    bool init() override;

    void reset();
    // False when it would have to show less than 0. Counting down, `count` is what has been used up.
    bool setCount(int count);
    bool increment() { return setCount(count_ + 1); }
    bool decrement() { return setCount(count_ - 1); }
    int getCount() const { return count_; }  // as shown

    void setCountingDown(int start);
    void setCountingUp() { countingDown_ = false; }
    int getCountDelta() const { return countingDown_ ? -1 : 1; }
    void updateLabel();

private:
    engine::Label* label_ = nullptr;  // a child
    bool countingDown_ = false;
    int startCount_ = 0;
    int count_ = 0;
};

}  // namespace quorvel
