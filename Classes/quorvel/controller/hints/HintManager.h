#pragma once

#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/model/core/vars/Cancellable.h"
#include "quorvel/view/flow/HintStock.h"

#include <cstdint>
#include <functional>

namespace quorvel {

// The hints that the player has in stock, and the time until the next one comes by itself. With a hint the autopilot
// plays the next moves of a solution.
class HintManager : public engine::Ref, public HintStock {
public:
    ~HintManager() override;
    virtual void init();

    // --- For players who have learnt about hints ---
    bool isEnabled() override { return enabled_; }
    virtual void enable();             // with one hint to begin with
    virtual void tutorialSucceeded();  // remembers it

    // --- The stock, which is stored ---
    int getCount() override { return count_; }
    virtual void setCount(int count);
    void addHints(int count) override;
    void reload() override;

    // --- The time until the next hint ---
    virtual void setAvailability(int count, float seconds);  // with a new stock
    virtual float getAvailability();                         // seconds; below 0 when none comes by itself
    virtual void setTimeEnabled(bool enabled);               // whether hints come by themselves

    void registerAvailabilityListener(engine::Node* owner, Listener listener, bool notifyAtOnce) override;
    muvex::Cancellable* useHint(std::function<void(bool solved)> onDone) override;

private:
    void giveBack() { setAvailability(getCount() + 1, 0); }

    bool enabled_ = false;
    int count_ = 0;
    bool timeEnabled_ = false;
    int64_t availableAt_ = -1;  // milliseconds since the start of the game
    muvex::AtomicRef<muvex::Cancellable*> activeHint_;
};

}  // namespace quorvel
