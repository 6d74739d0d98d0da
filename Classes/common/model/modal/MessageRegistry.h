#pragma once

#include "engine/base/Containers.h"
#include "engine/math/Vec2.h"

#include <map>
#include <string>
#include <vector>

namespace engine {
class Node;
}

namespace common {
class MessageRectangleLayer;
}

namespace common::modal {

// What a new message does about one that is on screen.
enum class ModalMessageAppearancePolicy : int {
    SHOW_ABOVE = 0,
    REPLACE = 1,
    BLOCKED = 2,
    SHOW_BELOW = 3,
    UNDEFINED = 4,
};

// One rule of a message: its policy towards the messages named, or towards all others when none is.
class MessageRegistryPolicy : public engine::Ref {
public:
    MessageRegistryPolicy(ModalMessageAppearancePolicy policy, std::vector<std::string> relatedIds = {})
        : policy(policy), relatedIds(std::move(relatedIds)) {}
    MessageRegistryPolicy(const MessageRegistryPolicy& other)
        : engine::Ref(), policy(other.policy), relatedIds(other.relatedIds) {}
    MessageRegistryPolicy& operator=(const MessageRegistryPolicy& other) {
        policy = other.policy;
        relatedIds = other.relatedIds;
        return *this;
    }

    ModalMessageAppearancePolicy policy;
    std::vector<std::string> relatedIds;
};

// How a message is to be shown. Filled in by the caller.
class DisplayBuilder : public engine::Ref {
public:
    float verticalPosition = 0;  // of the message's middle, from the bottom to the top: 0 to 1
    float horizontalPosition = 0.5f;
    bool swallowTouches = false;      // those that miss the message
    bool disableRolloutTouch = true;  // it can't be dragged away
    bool shakeWhenClickedOutside = true;
    engine::Vec2 rolloutOffset;
    MessageRectangleLayer* message = nullptr;  // its node name is its id
};

// Decides which message boxes may be on screen together, and stacks them.
class MessageRegistry : public engine::Ref {
public:
    using Policy = ModalMessageAppearancePolicy;
    using Policies = std::map<std::string, std::vector<MessageRegistryPolicy>>;

    static MessageRegistry* getInstance();
    static MessageRegistry* instance;
    static constexpr float ARRIVAL_SECONDS = 0.5f;  // until a message stands still and answers

    virtual bool init();  // the messages that every game may use

    virtual bool canDiplay(const std::string& id);
    // Rolls the message in from below. One that may not appear now is left alone; those who wait for it to roll out
    // are told at once.
    virtual void display(DisplayBuilder& builder);
    virtual void hide(const std::string& id);
    virtual void hideAll();
    virtual MessageRectangleLayer* getDisplayedMessage(const std::string& id);  // null when it isn't on screen
    virtual const engine::RefVector<MessageRectangleLayer>& getAllDisplayedMessages() { return displayed_; }

    virtual void setDefaultPolicy(Policy policy) { defaultPolicy_ = policy; }  // for messages without a rule
    void addPolicies(const Policies& policies);                                // in place of all others
    Policy getMessageAppearancePolicy(const std::string& newId, const std::string& displayedId);

protected:
    static Policies getSharedPolicies();
    virtual engine::Node* getStage() const;         // for messages that stand nowhere yet
    virtual float getMargin() const { return 10; }  // between messages and the edge of the screen

private:
    bool stack(MessageRectangleLayer* message);
    engine::Vec2 getMiddle(const DisplayBuilder& builder, const engine::Size& size) const;

    Policies policies_;
    engine::RefVector<MessageRectangleLayer> displayed_;  // from bottom to top
    Policy defaultPolicy_ = Policy::UNDEFINED;
};

}  // namespace common::modal
