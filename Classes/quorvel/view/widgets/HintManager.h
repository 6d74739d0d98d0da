#pragma once

#include "engine/base/Ref.h"
#include "muvex/model/core/vars/Cancellable.h"

#include <functional>

namespace engine {
class Node;
}

namespace quorvel {

// The hints that the player has in stock, and the time until the next one comes by itself.
class HintManager : public engine::Ref {
public:
    // Told how many there are and, when there are none, in how many seconds the next one comes.
    using Listener = std::function<void(int count, float seconds)>;

    virtual void init();
    virtual bool isEnabled();
    virtual int getCount();
    virtual void addHints(int count);

    // While the owner is on screen.
    virtual void registerAvailabilityListener(engine::Node* owner, Listener listener, bool notifyAtOnce);

    // Lets the autopilot finish the shape. Null when that can't begin; the outcome comes in any case.
    virtual muvex::Cancellable* useHint(std::function<void(bool solved)> onDone);
};

}  // namespace quorvel
