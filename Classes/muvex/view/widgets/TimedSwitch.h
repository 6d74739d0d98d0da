#pragma once

#include "engine/scene/Node.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/model/events/EventScheduler.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/render/nodehelper.h"

#include <functional>
#include <utility>
#include <vector>

namespace muvex {

// A value that follows what is asked for after a delay, one change at a time: a header that fades in and out
// and never flickers, however fast the player scrolls. T is bool or int.
template <class T>
class TimedSwitch : public engine::Ref {
public:
    static TimedSwitch* create(engine::Node* node, std::function<void(T)> onChange, float delay, T initial) {
        auto* made = autoreleased(new TimedSwitch);
        made->onChange_ = std::move(onChange);
        made->delay_ = delay;
        made->nodes.emplace_back(node);
        made->current_ = made->target_ = initial;
        return made;
    }

    virtual void set(T value) {
        target_ = value;
        tryRefreshState();
    }
    virtual void toggle() { set(static_cast<T>(!target_)); }
    virtual T get() const { return target_; }
    virtual bool isSwitchingState() const { return switching_; }

    // A change under way is always reported, then the next one follows. Once the node has left the stage, nothing more.
    void tryRefreshState() {
        if (switching_ || stopped || current_ == target_) return;
        switching_ = true;

        EventScheduler::scheduleFunction(
            [this, mark = std::make_shared<Mark>(nodes.front(), this), value = target_] { report(value, *mark); },
            delay_, this);
    }

    // Drops changes under way. Whoever ends it before its node calls this: a change under way keeps both alive.
    void stop() {
        stopped = true;
        const AtomicRef<TimedSwitch*> alive(this);
        if (nodes.front()->getUserObject() == this) nodes.front()->setUserObject(nullptr);
    }

    std::vector<AtomicRef<engine::Node*>> nodes;  // the first decides; others are just kept alive
    bool stopped = false;

private:
    // As the node's user object the switch shows that a change is under way, until that is reported or the game ends. A
    // button's data is left in its place.
    struct Mark {
        Mark(engine::Node* node, TimedSwitch* owner) : node(node), owner(owner) {
            if (Assertion::make(node->getUserObject() == nullptr)) node->setUserObject(owner);
        }
        ~Mark() { remove(); }
        void remove() {
            if (node->getUserObject() == owner) node->setUserObject(nullptr);
        }

        AtomicRef<engine::Node*> node;
        TimedSwitch* owner;
    };

    void report(T value, Mark& mark) {
        engine::keepForFrame(this);
        mark.remove();
        engine::Node* node = nodes.front();
        if (stopped || !nodehelper::isonrunningscene(node)) return;
        switching_ = false;
        current_ = value;
        if (onChange_) onChange_(value);
        tryRefreshState();
    }

    float delay_ = 0;  // seconds
    std::function<void(T)> onChange_;
    bool switching_ = false;
    T current_{};
    T target_{};
};

}  // namespace muvex
