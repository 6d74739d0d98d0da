#include "sklenta/model/Tour.h"

namespace sklenta::model {

void Tour::begin() {
    race_ = 1;
    coins_ = 0;
    earlierBest_ = best_.get();
}

void Tour::takeCoin() { best_.raiseTo(++coins_); }

}  // namespace sklenta::model
