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
    goTo(race_);
}

void Tour::setRace(int race) {
    race_ = race;
    coinsBefore_.resize(std::max(coinsBefore_.size(), std::size_t(race)), coins_);
}

void Tour::choose(int race) { choice_ = std::clamp(race, 1, getLastRace()); }

bool Tour::needsHints() const {
    constexpr int ENOUGH_COINS = 35, LAST_HELP = 5;  // the races after that ask for more than the hand knows
    return race_ == 1 ? earlierBest_ < ENOUGH_COINS : race_ == lostRace_ && race_ <= LAST_HELP;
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
