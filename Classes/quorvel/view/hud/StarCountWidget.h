#pragma once

#include "muvex/model/core/ScreenObject.h"

namespace quorvel {

// Up to three stars in a row, from the right.
class StarCountWidget : public muvex::ScreenObject {
public:
    bool init() override;

    void reset() { setCount(0); }
    bool setCount(int count);  // whether it was another one before
    int getCount() const { return count_; }

private:
    void showStars();

    int count_ = 0;
};

}  // namespace quorvel
