#include "sklenta/model/Tour.h"

#include <algorithm>

namespace sklenta::model {

// One race back, so that the last one is soon there again, and not the first with its slow vans.
void Tour::begin() {
    race_ = std::max(1, race_ - 1);
    coins_ = 0;
    earlierBest_ = best_.get();
}

void Tour::takeCoin() { best_.raiseTo(++coins_); }

}  // namespace sklenta::model
