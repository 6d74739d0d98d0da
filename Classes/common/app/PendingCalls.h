#pragma once

#include "muvex/model/core/vars/Cancellable.h"

#include <functional>
#include <memory>
#include <vector>

namespace common {

// Calls that are still to come, and that end with the object that has this as a member. They may capture its `this`.
class PendingCalls {
public:
    PendingCalls() = default;
    ~PendingCalls() { cancelAll(); }
    PendingCalls(const PendingCalls&) = delete;
    PendingCalls& operator=(const PendingCalls&) = delete;

    // Runs the function once after so many seconds. 0 is the way out of a physics step; asked for by a finger, such a
    // call still comes in the same frame. `owner` may be null; else it is kept alive for that long.
    muvex::Cancellable* schedule(engine::Ref* owner, std::function<void()> function, float seconds);

    // The function in a form to give away: to a wipe, a download, an advertisement, a child. It keeps nothing alive,
    // and does nothing once the calls are cancelled.
    template <class Function>
    auto guard(Function function) {
        return [alive = std::weak_ptr(alive_), function = std::move(function)](auto&&... arguments) {
            if (!alive.expired()) function(std::forward<decltype(arguments)>(arguments)...);
        };
    }

    void cancelAll();           // the scheduled and the guarded ones; new ones can be made afterwards
    std::size_t count() const;  // scheduled and not yet run

private:
    std::vector<muvex::AtomicRef<muvex::Cancellable*>> scheduled_;
    std::shared_ptr<bool> alive_ = std::make_shared<bool>();
};

}  // namespace common
