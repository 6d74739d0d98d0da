#pragma once

#include "engine/base/Containers.h"
#include "engine/math/Vec2.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "quorvel/view/scenes/layers/MessageRectangleLayer.h"

#include <string>

namespace quorvel::modal {

// How a message is to be shown. Filled in by the caller.
class DisplayBuilder : public engine::Ref {
public:
    float verticalPosition = 0;  // of the message's middle, from the bottom to the top: 0 to 1
    float horizontalPosition = 0.5f;
    bool swallowTouches = false;      // those that miss the message
    bool disableRolloutTouch = true;  // it can't be swiped away
    bool shakeWhenClickedOutside = true;
    engine::Vec2 rolloutOffset;
    muvex::AtomicRef<MessageRectangleLayer*> message;  // its node name is its id
};

// Decides which message boxes may be on screen together, and stacks them.
class MessageRegistry : public engine::Ref {
public:
    static MessageRegistry* getInstance();

    virtual void init();

    // Whether a message may appear now. Without `force` it may not when it is on screen already.
    virtual bool canDiplay(const std::string& id, bool force);
    virtual void display(DisplayBuilder& builder);
    virtual void hide(const std::string& id);
    virtual void hideAll();
    virtual MessageRectangleLayer* getDisplayedMessage(const std::string& id);          // null when it isn't on screen
    virtual const engine::RefVector<MessageRectangleLayer>& getAllDisplayedMessages();  // from bottom to top
};

}  // namespace quorvel::modal
