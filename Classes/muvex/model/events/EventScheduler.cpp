/*
 * Queues events and timed functions and works them off in passes driven by the engine's scheduler.
 * Scheduling goes through awake(), which hooks update() into the scheduler that is current at that
 * moment. A pass sends the queued events, then runs the functions that are due, then the node
 * functions. Once no events or timed functions are left, it unhooks itself until the next
 * scheduling call.
 */
#include "muvex/model/events/EventScheduler.h"

#include "engine/frame/Current.h"
#include "muvex/model/events/EventDispatcher.h"

namespace muvex {

EventScheduler* EventScheduler::instance = nullptr;

EventScheduler::EventScheduler() {
    Assertion::make(instance == nullptr);
    instance = this;
}

EventScheduler::~EventScheduler() {
    // The engine's schedulers hold a callback with a plain pointer to this object, so it has to go
    // first.
    sleep();
    if (instance == this) instance = nullptr;
}

// Only scheduled work keeps it in the frame.
EventScheduler* EventScheduler::awake() {
    const auto& scheduler = engine::Current::scheduler();
    if (!Assertion::make(instance && scheduler)) return nullptr;
    auto& known = instance->registeredWith_;
    // Remembered once each, so that sleep() can also unhook from a scheduler that is no longer the
    // current one.
    if (std::find(known.begin(), known.end(), scheduler.get()) == known.end()) known.push_back(scheduler);
    scheduler->scheduleUpdate(instance, 0, false, [self = instance](float dt) { self->update(dt); });
    return instance;
}

void EventScheduler::sleep() {
    for (const auto& scheduler : std::exchange(registeredWith_, {})) scheduler->unscheduleUpdate(this);
}

void EventScheduler::scheduleEvent(int id, engine::Ref* sender) { scheduleEvent(GameLevelEvent::create(id, sender)); }

void EventScheduler::scheduleEvent(Event* event) {
    // Holds the sender separately, because the event has only a plain pointer to it.
    if (auto* scheduler = awake()) scheduler->events_.push_back({event, event->getSender()});
}

Cancellable* EventScheduler::scheduleFunction(std::function<void()> function, float seconds, engine::Ref* owner) {
    auto* cancellable = Cancellable::create();
    scheduleFunction(cancellable, std::move(function), seconds, owner);
    return cancellable;
}

void EventScheduler::scheduleFunction(Cancellable* cancellable, std::function<void()> function, float seconds,
                                      engine::Ref* owner) {
    Assertion::make(!cancellable->isDone());
    if (auto* scheduler = awake()) scheduler->functions_.push_back({std::move(function), seconds, cancellable, owner});
}

void EventScheduler::scheduleFunction(std::function<void(float)> function, engine::Ref* node,
                                      std::function<bool()> existenceTest) {
    auto* scheduler = awake();
    if (!scheduler) return;
    auto* context = LoopableAdditionContext<float>::create();
    context->owner = node;
    context->callback = std::move(function);
    context->existenceTest = std::move(existenceTest);
    scheduler->nodeFunctions_.addLoopable(context);
}

bool EventScheduler::isAnyFunctionScheduledForNode(const engine::Ref* node) {
    return instance && instance->nodeFunctions_.contains(node);
}

void EventScheduler::update(float dt) {
    dispatchQueuedEvents();
    runDueFunctions(dt);
    nodeFunctions_.processToAddQueue();
    nodeFunctions_.walk([](Loopable<float>& function) { return function.loop(0); });
    // Checked last, so that whatever the pass itself has queued keeps the scheduler awake.
    if (events_.empty() && functions_.empty()) sleep();
}

// What listeners queue meanwhile goes out with the next frame.
void EventScheduler::dispatchQueuedEvents() {
    for (const auto& queued : std::exchange(events_, {})) EventDispatcher::dispatchEvent(queued.event);
}

void EventScheduler::runDueFunctions(float dt) {
    // Due functions are collected before any runs, because one may schedule another and so change
    // functions_ during the walk. With a dt of 0.02, a function set for 0.05 seconds goes to 0.03,
    // 0.01 and −0.01 and runs in the third pass. Those due together run in the order they were
    // scheduled, whatever their times.
    std::vector<EventScheduledFunction> due;
    std::erase_if(functions_, [&](EventScheduledFunction& scheduled) {
        scheduled.remaining -= dt;
        if (scheduled.remaining > 0) return false;
        due.push_back(std::move(scheduled));
        return true;
    });
    for (const auto& scheduled : due) {
        engine::keepForFrame(scheduled.owner);
        engine::keepForFrame(scheduled.cancellable);  // callers keep a plain pointer to it
        // Asked just before the call, so that a function run earlier in this loop can still cancel
        // a later one.
        if (scheduled.cancellable->finish()) scheduled.function();
    }
}

}  // namespace muvex
