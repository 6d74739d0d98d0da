/*
 * Calls back each frame or each interval, unless stale.
 */
#include "muvex/model/core/loop/Updatable.h"

#include <cmath>

namespace muvex {

bool Updatable::loop(float dt) {
    if (isStale()) return false;
    callback_(dt);
    return true;
}

bool PeriodicUpdatable::loop(float dt) {
    elapsed_ += dt;
    if (elapsed_ < interval_) return true;
    // Keeps the remainder: with interval 1, 0.75 + 0.5 leaves 0.25.
    elapsed_ = std::fmod(elapsed_, interval_);
    return Updatable::loop(dt);
}

}  // namespace muvex
