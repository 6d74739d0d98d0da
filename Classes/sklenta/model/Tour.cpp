#include "sklenta/model/Tour.h"

#include <algorithm>

namespace sklenta::model {

namespace {

std::string coinsKey(std::size_t race) { return "coinsBeforeRace" + std::to_string(race); }

}  // namespace

Tour::Tour() {
    constexpr int MOST = 1'000'000, NOT_REACHED = -1;
    const auto read = [this] { return common::readStoredInt(coinsKey(coinsBefore_.size() + 1), 0, MOST, NOT_REACHED); };
    for (int coins = read(); coins != NOT_REACHED; coins = read()) coinsBefore_.push_back(coins);
    goTo(storedRace_.get());
}

void Tour::winRace() {
    setRace(race_ + 1);
    coinsBefore_[std::size_t(race_) - 1] = coins_;
    common::storeInt(coinsKey(std::size_t(race_)), coins_);
    storedRace_.set(race_);
}

void Tour::tryAgain() {
    lostRace_ = race_;
    patience_.raiseTo(race_ - getRivalsRace() + 1);
    goTo(race_);
}

void Tour::setRace(int race) {
    race_ = race;
    coinsBefore_.resize(std::max(coinsBefore_.size(), std::size_t(race)), coins_);
}

void Tour::choose(int race) { choice_ = std::clamp(race, 1, getLastRace()); }

// So whoever cuts the sharp bends wins each race after a few tries. Nobody else does for long: it gets no easier than
// the first race that asks for it.
int Tour::getRivalsRace() const {
    constexpr int EASIEST = 4;
    return std::max(race_ - patience_.get(), std::min(race_, EASIEST));
}

bool Tour::beginChosen() {
    if (choice_ == race_) return false;
    goTo(choice_);
    storedRace_.set(race_);
    return true;
}

void Tour::goTo(int race) {
    race_ = std::clamp(race, 1, getLastRace());
    coins_ = coinsBefore_[std::size_t(race_) - 1];
    earlierBest_ = best_.get();
}

void Tour::takeCoin() { best_.raiseTo(++coins_); }

}  // namespace sklenta::model
