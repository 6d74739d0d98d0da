#include "sklenta/model/Tour.h"

#include <algorithm>

namespace sklenta::model {

namespace {

constexpr int FIRST_HARD_RACE = 4;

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
    patience_.raiseTo(std::min(patience_.get() + 1, std::max(race_ - FIRST_HARD_RACE, 0)));
    defeats_.set(defeats_.get() + 1);
    goTo(race_);
}

void Tour::setRace(int race) {
    race_ = race;
    defeats_.set(0);
    coinsBefore_.resize(std::max(coinsBefore_.size(), std::size_t(race)), coins_);
}

void Tour::choose(int race) { choice_ = std::clamp(race, 1, getLastRace()); }

// So whoever cuts the sharp bends wins each race after a few tries. It stays as hard as the first one that asks for it,
// until the same race has been lost again and again.
int Tour::getRivalsRace() const {
    constexpr int EASIEST = 2, TRIES = 2;
    const int usual = std::min(race_, std::max(race_ - patience_.get(), FIRST_HARD_RACE));
    return std::max(usual - std::max(defeats_.get() - TRIES, 0), std::min(race_, EASIEST));
}

bool Tour::beginChosen() {
    if (choice_ == race_) return false;
    goTo(choice_);
    defeats_.set(0);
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
