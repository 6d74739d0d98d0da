#pragma once

#include "muvex/model/core/vars/AtomicRef.h"

#include <functional>
#include <utility>

namespace muvex {

// Something that is called again and again by a manager until it is stale.
// T is what it is called with: the frame time in seconds, or an event.
template <class T>
class Loopable : public virtual engine::Ref {
public:
    // False: this one is finished, its manager drops it.
    virtual bool loop(T value) = 0;
    virtual bool belongsTo(const engine::Ref* owner) const = 0;

    virtual bool isStale() { return stale_; }
    // True when it was not stale before.
    virtual bool markAsStale() { return !std::exchange(stale_, true); }

private:
    bool stale_ = false;
};

// Keeps its owner alive, and is stale once its existence test fails: typically when the owner has left the scene.
template <class T>
class ExistanceLoopable : public Loopable<T> {
public:
    ExistanceLoopable(engine::Ref* owner, std::function<bool()> existenceTest)
        : owner_(owner), existenceTest_(std::move(existenceTest)) {}

    bool belongsTo(const engine::Ref* owner) const override { return owner_.get() == owner; }
    bool isStale() override {
        if (!Loopable<T>::isStale() && existenceTest_ && !existenceTest_()) this->markAsStale();
        return Loopable<T>::isStale();
    }

protected:
    engine::Ref* owner() const { return owner_; }

private:
    AtomicRef<engine::Ref*> owner_;
    std::function<bool()> existenceTest_;  // may be empty: then it always exists
};

}  // namespace muvex
