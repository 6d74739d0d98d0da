#pragma once

#include <functional>

namespace engine {
class Node;
}

namespace muvex {
class Cancellable;
}

namespace quorvel {

// The player's hints, as their buttons see them.
class HintStock {
public:
    // Told how many there are and in how many seconds the next one comes.
    using Listener = std::function<void(int count, float seconds)>;

    virtual bool isEnabled() = 0;  // the player has learnt about hints
    virtual int getCount() = 0;
    virtual void addHints(int count) = 0;
    virtual void reload() = 0;  // the player's progress has been replaced

    // While the owner is on screen.
    virtual void registerAvailabilityListener(engine::Node* owner, Listener listener, bool notifyAtOnce) = 0;

    // Lets the autopilot play on. Null when that can't begin; the outcome comes in any case, unless the level goes or
    // somebody cancels. A hint that wasn't of use comes back.
    virtual muvex::Cancellable* useHint(std::function<void(bool solved)> onDone) = 0;

protected:
    ~HintStock() = default;
};

namespace flow {
HintStock* hints();
}

}  // namespace quorvel
