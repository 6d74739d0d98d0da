#pragma once

#include "engine/frame/Current.h"
#include "engine/input/InputListener.h"

#include <memory>
#include <string>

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

    void dispatch(Event* event);
    void dispatchCustom(const std::string& name, void* data = nullptr);
    void setEnabled(bool enabled) { enabled_ = enabled; }
    bool isEnabled() const { return enabled_; }

    void nodeDestroyed(Node* node) override;
    void pauseNode(Node* node) override;
    void resumeNode(Node* node) override;
    void setKeysWanted(Layer* layer, bool wanted) override;

private:
    struct Lists;
    std::unique_ptr<Lists> lists_;
    bool enabled_ = true;
};

}  // namespace engine
