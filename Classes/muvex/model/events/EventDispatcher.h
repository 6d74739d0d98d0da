#pragma once

#include "muvex/model/core/loop/LoopableManager.h"
#include "muvex/model/events/Event.h"
#include "muvex/model/state/GameLevelEvent.h"

#include <cstdint>
#include <string>

namespace muvex {

class EventListenerHolder;

// Tells everybody who listens what has just happened in the game, at once and in the order in which they came.
//
//     int Board::ON_ROW_FULL = EventDispatcher::registerEventName();
//     EventDispatcher::registerListener(Board::ON_ROW_FULL, this, [this](Event*) { cheer(); });
//     EventDispatcher::dispatchEvent(Board::ON_ROW_FULL, row);
class EventDispatcher {
public:
    using Callback = std::function<void(Event*)>;

    // Event ids are static members that are filled before main(), in no particular order.
    static int registerEventName();
    static int registerEventName(const std::string& name);

    // The owner is not kept alive: it calls deleteListeners(this) in its destructor.
    // With `replace` the owner's earlier listener for the id goes; with `prepend` this one is called first.
    static void registerListener(int id, engine::Ref* owner, Callback callback, bool replace = true,
                                 bool prepend = false);
    static void registerListener(int id, EventListenerHolder* holder, bool replace = true, bool prepend = false);
    // Keeps its owner alive and goes by itself once the existence test fails.
    static void registerAutoreleaseListener(int id, engine::Ref* owner, Callback callback,
                                            std::function<bool()> existenceTest, bool replace = true);

    static void deleteListener(int id, const engine::Ref* owner);
    static void deleteListener(EventListenerHolder* holder);
    static void deleteListeners(const engine::Ref* owner);

    // Takes a listener out without telling it. It lives to the end of the frame unless somebody retains it.
    static EventListenerHolder* unregisterListener(int id, const engine::Ref* owner);
    static void unregisterListener(int id, EventListenerHolder* holder);

    // Calls the listeners now. One that was removed meanwhile is skipped, one that was added waits for the next time.
    static void dispatchEvent(int id, engine::Ref* sender = nullptr);
    static void dispatchEvent(Event* event);
    // By name, with the next frame. Unknown names do nothing.
    static void dispatchEvent(const std::string& name);

    // Drops the listeners whose existence test fails, at most once a frame.
    static void pingStaleLoopables();
    static void printState();
    static std::size_t listenerCount();  // of all ids together

private:
    struct State;
    static State& state();
};

}  // namespace muvex
