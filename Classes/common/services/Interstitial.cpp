/*
 * Limits how often the advertisement is shown and asks for the next one afterwards.
 */
#include "common/services/Interstitial.h"

#include "engine/services/Ads.h"
#include "muvex/utils/TimerUtils.h"

namespace common {

Interstitial::Interstitial(First first) {
    // Counts as a showing at time zero, so the first is due after 60000 active milliseconds.
    if (first == First::AfterAMinute) lastMillis_ = 0;
}

void Interstitial::show() {
    constexpr std::int64_t INTERVAL_MILLIS = 60000;
    const std::int64_t now = muvex::timehelper::getActiveMillis();
    // Exactly 60000 is still too early.
    if (lastMillis_ && now <= *lastMillis_ + INTERVAL_MILLIS) return;
    lastMillis_ = now;
    engine::Ads::get().show(PLACEMENT);
    const auto fetchNext = [] { engine::Ads::get().cache(PLACEMENT); };
    pending_.schedule(nullptr, fetchNext, 1);
}

}  // namespace common
