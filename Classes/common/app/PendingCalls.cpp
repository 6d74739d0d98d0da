/*
 * Keeps a list of scheduled calls, so that they can be cancelled together with the guarded
 * functions.
 */
#include "common/app/PendingCalls.h"

#include "muvex/model/events/EventScheduler.h"

#include <algorithm>

namespace common {

muvex::Cancellable* PendingCalls::schedule(engine::Ref* owner, std::function<void()> function, float seconds) {
    // Finished calls are cleared out here, so the list doesn't grow without end.
    std::erase_if(scheduled_, [](const auto& call) { return call->isDone(); });
    scheduled_.emplace_back(muvex::EventScheduler::scheduleFunction(std::move(function), seconds, owner));
    return scheduled_.back();
}

void PendingCalls::cancelAll() {
    for (const auto& call : std::exchange(scheduled_, {})) call->cancel();
    // The old flag goes, and with it every guard made so far; later guards watch the new one.
    alive_ = std::make_shared<bool>();
}

std::size_t PendingCalls::count() const {
    return std::count_if(scheduled_.begin(), scheduled_.end(), [](const auto& call) { return !call->isDone(); });
}

}  // namespace common
