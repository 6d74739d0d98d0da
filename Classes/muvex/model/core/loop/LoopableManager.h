#pragma once

#include "engine/base/CallList.h"
#include "muvex/model/core/loop/Loopable.h"
#include "muvex/utils/Assertion.h"

#include <algorithm>
#include <vector>

namespace muvex {

// One request to add a loopable. Fill in the fields and hand it over.
template <class T>
class LoopableAdditionContext : public engine::Ref {
public:
    static LoopableAdditionContext* create() { return autoreleased(new LoopableAdditionContext); }

    AtomicRef<engine::Ref*> owner;
    std::function<void(T)> callback;
    std::function<bool()> existenceTest;  // may be empty
    bool replaceExisting = true;          // the owner's earlier loopable ends
    int insertPosition = 0;               // 0: at the end, 1: at the front
    float interval = 0;                   // seconds between two calls of a frame loopable; 0: every frame

    Loopable<T>* loopable() const { return loopable_; }
    void setLoopable(Loopable<T>* loopable) {
        Assertion::make(!loopable_);
        loopable_ = loopable;
    }

private:
    AtomicRef<Loopable<T>*> loopable_;
};

// Keeps loopables in order. What is added joins at the next pass; callbacks may add, remove and clear as they like.
template <class T>
class LoopableManager {
public:
    using Context = LoopableAdditionContext<T>;

    virtual ~LoopableManager() = default;

    Loopable<T>* addLoopable(Context* context) {
        if (context->replaceExisting) markFirstAsStale(context->owner);
        context->setLoopable(createLoopable(context));
        toAdd_.emplace_back(context);
        return context->loopable();
    }

    // Lets what was added since the last pass join, except for what has become stale meanwhile.
    void processToAddQueue() {
        const size_t count = toAdd_.size();  // existence tests may add more
        for (size_t i = 0; i < count; ++i) {
            const AtomicRef<Context*> context = toAdd_[i];
            if (context->loopable()->isStale()) continue;
            if (context->insertPosition == 0) active_.add(context->loopable());
            if (context->insertPosition == 1) active_.insert(context->loopable(), [](const auto&) { return true; });
        }
        if (count > 0) toAdd_.erase(toAdd_.begin(), toAdd_.begin() + static_cast<std::ptrdiff_t>(count));
    }

    // Visits the active loopables front to back and drops those for which `visit` says false.
    template <class Visit>
    void walk(Visit visit) {
        active_.forEach([&](Loopable<T>& loopable) {
            if (!visit(loopable)) active_.remove(&loopable);
        });
    }

    // Ends one loopable of the owner: the first active one, or else the first that waits to join. Those that have
    // ended already and still wait to be dropped don't count.
    void markFirstAsStale(const engine::Ref* owner) {
        find([owner](Loopable<T>& loopable) { return loopable.belongsTo(owner) && loopable.markAsStale(); });
    }

    // Whether the owner has any loopable here, stale or not.
    bool contains(const engine::Ref* owner) const {
        return find([owner](const Loopable<T>& loopable) { return loopable.belongsTo(owner); });
    }

    // Drops all active loopables. What waits to join still joins.
    virtual void clear() { active_.clear(); }

protected:
    virtual Loopable<T>* createLoopable(Context* context) = 0;

private:
    template <class Fits>
    bool find(Fits fits) const {
        return active_.find(fits) || std::any_of(toAdd_.begin(), toAdd_.end(),
                                                 [&](const auto& context) { return fits(*context->loopable()); });
    }

    engine::CallList<Loopable<T>> active_;
    std::vector<AtomicRef<Context*>> toAdd_;
};

}  // namespace muvex
