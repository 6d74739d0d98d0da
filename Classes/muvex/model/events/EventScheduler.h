#pragma once

#include "engine/frame/Scheduler.h"
#include "muvex/model/core/vars/Cancellable.h"
#include "muvex/model/events/Event.h"
#include "muvex/model/events/SchedulerLoopable.h"

namespace muvex {

// One call that waits for its time.
struct EventScheduledFunction {
    std::function<void()> function;
    float remaining;  // seconds
    AtomicRef<Cancellable*> cancellable;
    AtomicRef<engine::Ref*> owner;  // only kept alive; may be null
};

// Does things later: an event with the next frame, a function after some seconds of play.
//
//     EventScheduler::scheduleFunction([this] { showHint(); }, 2.5f, this);
//
// A game makes the one scheduler when it starts.
class EventScheduler {
public:
    static EventScheduler* instance;

    EventScheduler();
    virtual ~EventScheduler();
    virtual bool init() { return true; }

    // The sender stays alive until the event has been dispatched.
    static void scheduleEvent(int id, engine::Ref* sender = nullptr);
    static void scheduleEvent(Event* event);

    // Runs the function once after so many seconds, never at once: 0 means the next pass, maybe in this frame.
    // The owner, if any, stays alive until then. Cancel the result to call it off.
    static Cancellable* scheduleFunction(std::function<void()> function, float seconds, engine::Ref* owner = nullptr);
    static void scheduleFunction(Cancellable* cancellable, std::function<void()> function, float seconds,
                                 engine::Ref* owner = nullptr);

    // Runs the function in each pass while the existence test holds, with a time step of 0. One for each node.
    // These alone don't keep the scheduler awake: they run when something else is scheduled.
    static void scheduleFunction(std::function<void(float)> function, engine::Ref* node,
                                 std::function<bool()> existenceTest);
    static bool isAnyFunctionScheduledForNode(const engine::Ref* node);

    static void processQueue() {}

    // One pass; dt in seconds.
    virtual void update(float dt);

private:
    struct QueuedEvent {
        AtomicRef<Event*> event;
        AtomicRef<engine::Ref*> sender;
    };

    static EventScheduler* awake();  // null, with a line in the log, before a game has made one
    void sleep();
    void dispatchQueuedEvents();
    void runDueFunctions(float dt);

    std::vector<QueuedEvent> events_;
    std::vector<EventScheduledFunction> functions_;
    SchedulerLoopableManager nodeFunctions_;
    // A paused game runs on another scheduler than before, so there may be more than one.
    std::vector<AtomicRef<engine::Scheduler*>> registeredWith_;
};

}  // namespace muvex
