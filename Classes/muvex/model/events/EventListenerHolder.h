#pragma once

#include "muvex/model/core/loop/Loopable.h"
#include "muvex/model/events/Event.h"

namespace muvex {

// One listener in the dispatcher's lists.
class EventListenerHolder : public virtual engine::Ref {
public:
    virtual void dispatch(Event* event) = 0;
    virtual void handleDeactivated() = 0;  // the dispatcher has dropped it
    virtual engine::Ref* getOwner() const = 0;

    int getEventId() const { return eventId_; }  // −1 until it is set or registered
    void setEventId(int id) { eventId_ = id; }   // only names the event; the dispatcher makes it listen

private:
    friend class EventDispatcher;
    int eventId_ = -1;
    int listedUnder_ = -1;  // the id in whose list it stands; −1: in none
};

// Stays until it is deleted. It does not keep its owner alive, so an owner deletes its listeners when it goes.
class SimpleEventListenerHolder : public EventListenerHolder {
public:
    SimpleEventListenerHolder(engine::Ref* owner, std::function<void(Event*)> callback)
        : owner_(owner), callback_(std::move(callback)) {}

    void dispatch(Event* event) override { callback_(event); }
    void handleDeactivated() override {}
    engine::Ref* getOwner() const override { return owner_; }

private:
    engine::Ref* owner_;
    std::function<void(Event*)> callback_;
};

// Keeps its owner alive and goes by itself once its existence test fails.
class EventLoopable : public ExistanceLoopable<Event*>, public EventListenerHolder {
public:
    EventLoopable(engine::Ref* owner, std::function<void(Event*)> callback, std::function<bool()> existenceTest)
        : ExistanceLoopable(owner, std::move(existenceTest)), callback_(std::move(callback)) {}

    bool loop(Event*) override;
    bool markAsStale() override;

    void dispatch(Event* event) override;
    void handleDeactivated() override;
    engine::Ref* getOwner() const override { return owner(); }

private:
    std::function<void(Event*)> callback_;
};

}  // namespace muvex
