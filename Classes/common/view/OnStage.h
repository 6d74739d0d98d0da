#pragma once

#include <functional>

namespace engine {
class Node;
}

namespace muvex {
class Cancellable;
}

// For what a screen does later, when it may be gone.
namespace common {

// The function in a form that runs only while the node is on stage, and so may capture it. It keeps the node alive:
// give it to what ends by itself (a wipe, a download), not to the node or a child of it. Those take
// PendingCalls::guard.
std::function<void()> whileOnStage(engine::Node* owner, std::function<void()> function);

// Runs the function after so many seconds (0: the next frame), unless the node has left the stage by then.
muvex::Cancellable* callLater(engine::Node* owner, float seconds, std::function<void()> function);

// For a screen that has begun to leave: it and its children hear no more touches or keys, not even from a finger that
// is already down. Their actions go on.
void stopInput(engine::Node* screen);

}  // namespace common
