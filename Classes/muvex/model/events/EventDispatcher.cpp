/*
 * Keeps one list of listeners for each event id and calls them synchronously. Registering puts a
 * holder into a single list and notes that id in the holder; removal clears the note, which is how
 * a dispatch under way recognises listeners that have gone meanwhile. Listeners with an existence
 * test also stand in a loopable manager, which is swept at the start of a dispatch, at most once a
 * frame. The static methods share one state, including the stack of listeners that nested
 * dispatches are calling.
 */
#include "muvex/model/events/EventDispatcher.h"

#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/model/events/EventListenerHolder.h"
#include "muvex/model/events/EventScheduler.h"
#include "muvex/model/state/GameplaySession.h"

#include <map>

namespace muvex {

namespace {

constexpr int EXPECTED_IDS = 200;  // more than that are a sign of ids registered again and again

using Listeners = std::vector<AtomicRef<EventListenerHolder*>>;

class EventLoopableManager : public LoopableManager<Event*> {
    Loopable<Event*>* createLoopable(Context* context) override {
        return autoreleased(new EventLoopable(context->owner, context->callback, context->existenceTest));
    }
};

// Raises a flag until the frame's objects are released.
class FrameMark : public engine::Ref {
public:
    explicit FrameMark(bool& flag) : flag_(flag) { flag_ = true; }
    ~FrameMark() override { flag_ = false; }

private:
    // Refers to a flag in the dispatcher's state, which is never destroyed and so outlives the
    // mark.
    bool& flag_;
};

}  // namespace

struct EventDispatcher::State {
    std::vector<Listeners> listeners;  // by event id
    int lastId = 0;
    std::map<std::string, int> names;
    uint64_t lastPurge = 0;          // frame of the loop
    bool purgedInThisFrame = false;  // for games without a session, which have no loop to count frames
    EventLoopableManager autoListeners;
    Listeners called;  // whom the dispatches under way call, one after the other: saves an allocation each time

    // Grows the table on demand: with 3 lists, asking for id 7 makes 8 of them, the new ones
    // empty. Growing may move the lists, so a reference from an earlier call must not be used
    // after a larger id has been asked for.
    Listeners& of(int id) {
        if (listeners.size() <= static_cast<size_t>(id)) listeners.resize(static_cast<size_t>(id) + 1);
        return listeners[static_cast<size_t>(id)];
    }
};

// Made on first use, since event ids are registered before main(), and never destroyed: owners delete their
// listeners up to the very end.
EventDispatcher::State& EventDispatcher::state() {
    static auto* state = new State;
    return *state;
}

std::size_t EventDispatcher::listenerCount() {
    std::size_t count = 0;
    for (const auto& ofOneId : state().listeners) count += ofOneId.size();
    return count;
}

int EventDispatcher::registerEventName() {
    // Counts up before use, so the first id is 1. The assertion only reports too high an id, which
    // is returned all the same.
    const int id = ++state().lastId;
    Assertion::make(id < EXPECTED_IDS);
    return id;
}

// A name registered twice gets a new id that replaces the old one in the map; the old id still
// works where it was stored.
int EventDispatcher::registerEventName(const std::string& name) { return state().names[name] = registerEventName(); }

void EventDispatcher::registerListener(int id, engine::Ref* owner, Callback callback, bool replace, bool prepend) {
    registerListener(id, autoreleased(new SimpleEventListenerHolder(owner, std::move(callback))), replace, prepend);
}

void EventDispatcher::registerListener(int id, EventListenerHolder* holder, bool replace, bool prepend) {
    if (!Assertion::make(id >= 0)) return;
    const AtomicRef<EventListenerHolder*> alive(holder);
    if (replace) deleteListener(id, holder->getOwner());
    // A holder stands in one list at most, since listedUnder_ can name only one. Registering it
    // under a second id therefore ends the first.
    unregisterListener(holder->listedUnder_, holder);
    holder->setEventId(id);
    holder->listedUnder_ = id;
    // Looked up only after the removals, which change these lists and may grow the table.
    auto& listeners = state().of(id);
    listeners.insert(prepend ? listeners.begin() : listeners.end(), alive);
}

void EventDispatcher::registerAutoreleaseListener(int id, engine::Ref* owner, Callback callback,
                                                  std::function<bool()> existenceTest, bool replace) {
    auto* context = LoopableAdditionContext<Event*>::create();
    context->owner = owner;
    context->callback = std::move(callback);
    context->existenceTest = std::move(existenceTest);
    // The manager need not replace anything. With `replace`, registerListener() below deletes the
    // owner's earlier listener, whose handleDeactivated() marks it stale for the next sweep.
    context->replaceExisting = false;
    auto* loopable = state().autoListeners.addLoopable(context);
    registerListener(id, static_cast<EventLoopable*>(loopable), replace, false);
}

EventListenerHolder* EventDispatcher::unregisterListener(int id, const engine::Ref* owner) {
    if (id < 0) return nullptr;
    auto& listeners = state().of(id);
    // Searches from the back and takes out one listener only, so an owner with several under this
    // id loses the last in calling order.
    for (auto it = listeners.rbegin(); it != listeners.rend(); ++it) {
        if ((*it)->getOwner() != owner) continue;
        EventListenerHolder* holder = *it;
        unregisterListener(id, holder);
        return holder;
    }
    return nullptr;
}

void EventDispatcher::unregisterListener(int id, EventListenerHolder* holder) {
    if (id < 0) return;
    auto& listeners = state().of(id);
    const auto it = std::find(listeners.begin(), listeners.end(), holder);
    if (it == listeners.end()) return;
    // Must come before the erase, which may drop the last reference: callers still use the holder
    // afterwards, for instance to call handleDeactivated().
    engine::keepForFrame(holder);
    holder->listedUnder_ = -1;
    listeners.erase(it);
}

void EventDispatcher::deleteListener(int id, const engine::Ref* owner) {
    if (auto* holder = unregisterListener(id, owner)) holder->handleDeactivated();
}

void EventDispatcher::deleteListener(EventListenerHolder* holder) {
    if (holder->listedUnder_ < 0) return;
    unregisterListener(holder->listedUnder_, holder);
    holder->handleDeactivated();
}

void EventDispatcher::deleteListeners(const engine::Ref* owner) {
    // Goes by index and reads the size anew each time, because handleDeactivated() runs between
    // the removals and the table may grow.
    for (size_t id = 0; id < state().listeners.size(); ++id) {
        while (auto* holder = unregisterListener(static_cast<int>(id), owner)) holder->handleDeactivated();
    }
}

void EventDispatcher::dispatchEvent(int id, engine::Ref* sender) { dispatchEvent(GameLevelEvent::create(id, sender)); }

void EventDispatcher::dispatchEvent(Event* event) {
    pingStaleLoopables();
    const int id = event->getId();
    if (id < 0 || state().of(id).empty()) return;

    const AtomicRef<Event*> alive(event);
    auto& called = state().called;
    const size_t first = called.size();
    // Copies the list onto the end of a stack shared by nested dispatches. If this one takes
    // places 0 to 2 and a listener dispatches an event with two listeners, that one uses 3 and 4
    // and shrinks the stack back to 3 before this loop goes on. The loop uses indices because the
    // nested insertion may move the elements.
    called.insert(called.end(), state().of(id).begin(), state().of(id).end());
    const size_t end = called.size();
    for (size_t i = first; i < end; ++i) {
        EventListenerHolder* listener = called[i];
        if (listener->listedUnder_ == id) listener->dispatch(event);  // else another listener has removed it
    }
    // One by one: the last owner of a listener may dispatch again from its destructor.
    while (called.size() > first) {
        // Moved out before the pop, so that the reference is released at the end of the turn, when
        // the stack is in order again.
        const auto last = std::move(called.back());
        called.pop_back();
    }
}

void EventDispatcher::dispatchEvent(const std::string& name) {
    // Uses find() because operator[] would add an unknown name with id 0.
    const auto it = state().names.find(name);
    if (it != state().names.end()) EventScheduler::scheduleEvent(it->second);
}

void EventDispatcher::pingStaleLoopables() {
    auto* session = GameplaySession::getInstance();
    if (session && session->getLoop()) {
        const uint64_t frame = session->getLoop()->frameCount();
        // Notes the frame before the sweep, so a dispatch started by the sweep itself returns
        // here. With 41 noted, the first call in frame 42 sweeps and later ones in that frame
        // don't.
        if (frame == std::exchange(state().lastPurge, frame)) return;
    } else {
        if (state().purgedInThisFrame) return;
        autoreleased(new FrameMark(state().purgedInThisFrame));
    }
    state().autoListeners.processToAddQueue();
    state().autoListeners.walk([](Loopable<Event*>& listener) { return !listener.isStale(); });
}

void EventDispatcher::printState() { pingStaleLoopables(); }

}  // namespace muvex
