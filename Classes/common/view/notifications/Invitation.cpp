/*
 * A countdown starts at the frequency, each chance lowers it, and at 0 the invitation is ready.
 * Sending it away doubles the frequency, which is stored and comes back through restore().
 */
#include "common/view/notifications/Invitation.h"

#include "muvex/utils/Assertion.h"
#include "muvex/utils/persistencehelper.h"

#include <algorithm>

namespace common {

using muvex::persistencehelper;

void Invitation::setFrequency(int frequency) {
    muvex::Assertion::make(frequency_ == 0, "it has a frequency already");
    frequency_ = frequency;
    reset();
}

void Invitation::restore() {
    if (const int stored = persistencehelper::key(keys_.frequency)->index(id_)->getint(); stored > 0)
        frequency_ = stored;
    // With nothing stored, the frequency must have been set before, as reset() insists on one
    // above 0.
    reset();
}

void Invitation::reset() {
    muvex::Assertion::make(frequency_ > 0, "it has no frequency");
    countdown_ = frequency_;
}

void Invitation::countChance(int floor) {
    // With a floor of 1 the count goes 3, 2, 1, 1, and isReady() stays false.
    countdown_ = std::max(countdown_ - 1, floor);
    persistencehelper::key(keys_.countdown)->index(id_)->setint(countdown_);
}

void Invitation::makeRarer(bool never) {
    constexpr int MOST = std::numeric_limits<int>::max();
    // Compared with half of the maximum first, since doubling could overflow.
    frequency_ = never || frequency_ > MOST / 2 ? MOST : 2 * frequency_;
    // What is stored may come from a saved game in which the player had sent it away more often.
    const auto stored = [this] { return persistencehelper::key(keys_.frequency)->index(id_); };
    if (stored()->getint() < frequency_) stored()->setint(frequency_);
    persistencehelper::flush();
    reset();
}

}  // namespace common
