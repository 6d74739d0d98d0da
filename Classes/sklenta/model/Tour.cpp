/*
 * Remembers how many coins the run had at the start of each race reached, so that it can go back
 * there.
 */
#include "sklenta/model/Tour.h"

#include <algorithm>

namespace sklenta::model {

void Tour::setRace(int race) {
    race_ = race;
    // Race 3 has its coins in slot 2; skipped races get the present count.
    coinsBefore_.resize(std::max(coinsBefore_.size(), std::size_t(race)), coins_);
    coinsBefore_[std::size_t(race) - 1] = coins_;
}

void Tour::choose(int race) { choice_ = std::clamp(race, 1, getLastRace()); }

bool Tour::beginChosen() {
    if (choice_ == race_) return false;
    goTo(choice_);
    return true;
}

void Tour::goTo(int race) {
    race_ = race;
    coins_ = coinsBefore_[std::size_t(race) - 1];
    earlierBest_ = best_;
}

void Tour::takeCoin() { best_ = std::max(best_, ++coins_); }

}  // namespace sklenta::model
