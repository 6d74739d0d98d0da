#pragma once

#include "muvex/model/core/vars/AtomicRef.h"

#include <functional>
#include <utility>
#include <vector>

namespace muvex {

// The handle of something that will happen later. Whoever holds it can call it off before its time;
// what was called off or has happened stays done.
class Cancellable : public engine::Ref {
public:
    // With `retainUntilDone` it needs no other owner until it is finished or cancelled.
    static Cancellable* create(std::function<void()> onCancel = nullptr, bool retainUntilDone = false) {
        auto* cancellable = autoreleased(new Cancellable);
        cancellable->onCancel_ = std::move(onCancel);
        if (retainUntilDone) cancellable->self_ = cancellable;
        return cancellable;
    }

    // Marks it done and runs the cancel callback. False when it was done already.
    virtual bool cancel() {
        AtomicRef<Cancellable*> alive(this);
        if (!finish()) return false;
        if (onCancel_) onCancel_();
        return true;
    }

    // Marks it done without the cancel callback. False when it was done already.
    // What it kept alive stays alive to the end of the frame, since callers are often in the middle of using it.
    virtual bool finish() {
        if (done_) return false;
        done_ = true;
        for (const auto& object : std::exchange(associated_, {})) engine::keepForFrame(object);
        if (self_) engine::keepForFrame(self_);
        self_.reset();
        return true;
    }

    virtual bool isDone() const { return done_; }

    // Keeps an object alive for as long as this is pending.
    void associate(engine::Ref* object) {
        if (!done_ && object) associated_.emplace_back(object);
    }

private:
    bool done_ = false;
    std::function<void()> onCancel_;
    AtomicRef<Cancellable*> self_;
    std::vector<AtomicRef<engine::Ref*>> associated_;
};

}  // namespace muvex
