#pragma once

#include "engine/frame/Current.h"
#include "engine/input/InputListener.h"

#include <string>
#include <unordered_map>

namespace engine {

// Brings events to listeners: first those with a fixed priority below 0, then those of the scene's nodes from
// front to back, last those above 0. Listeners are retained while registered. A node's listeners stay with it when
// it leaves the stage, asleep, and end with it.
class InputDispatcher : public InputRegistry {
public:
    static InputDispatcher& get();
    InputDispatcher();
    ~InputDispatcher() override;

    void add(InputListener* listener, Node* node);
    void add(InputListener* listener, int fixedPriority);  // not 0
    void remove(InputListener* listener);
    void removeAllOf(Node* node);
    void removeAll();
    bool holds(const InputListener* listener) const;

    std::size_t count() const;  // of all listeners, awake or asleep

    void dispatch(Event* event);
    // Whether something in front of the node and what it holds would swallow a touch there.
    bool isCovered(const Node* node, const Vec2& at) const;
    void dispatchCustom(const std::string& name, void* data = nullptr);
    void setEnabled(bool enabled) { enabled_ = enabled; }
    bool isEnabled() const { return enabled_; }

    void nodeDestroyed(Node* node) override;
    void pauseNode(Node* node) override;
    void resumeNode(Node* node) override;
    void setKeysWanted(Layer* layer, bool wanted) override;

private:
    struct Entry;
    using Entries = RefVector<Entry>;

    void add(Entry* entry);
    Entry* find(const InputListener* listener) const;
    void deliver(Event* event);
    Entries inOrder(const Event& event) const;
    template <typename Visit>
    void eachTouchListener(Visit visit) const;  // with the entry that it has

    std::unordered_map<const Node*, Entries> entries_;  // under null: those with a fixed priority
    int added_ = 0;
    bool enabled_ = true;
};

}  // namespace engine
