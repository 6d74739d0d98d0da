#pragma once

#include "engine/base/RefPtr.h"

namespace engine {

class ActionManager;
class Layer;
class Node;
class Scheduler;

// What nodes tell the input system about themselves, without knowing it.
class InputRegistry {
public:
    virtual ~InputRegistry() = default;
    virtual void nodeDestroyed(Node* node) = 0;
    virtual void pauseNode(Node* node) = 0;  // the listeners that it has at this moment
    virtual void resumeNode(Node* node) = 0;
    virtual void setKeysWanted(Layer* layer, bool wanted) = 0;
};

// The pair that new nodes take, and the input system. Set by the Director, never null once a Director exists;
// before that nodes make do without.
struct Current {
    static RefPtr<Scheduler>& scheduler();
    static RefPtr<ActionManager>& actionManager();
    static InputRegistry*& input();
};

}  // namespace engine
