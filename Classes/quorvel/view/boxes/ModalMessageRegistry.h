#pragma once

#include "common/model/modal/MessageRegistry.h"
#include "quorvel/view/boxes/MessageRectangleLayer.h"

#include <string>

namespace quorvel::modal {

// What a new message does about one that is on screen. The numbers are those of the common registry.
enum class MessageAppearancePolicy : int { StackAbove = 0, Replace = 1, Refuse = 2, StackBelow = 3, Undefined = 4 };

// How a message is to be shown. Filled in by the caller.
class DisplayBuilder : public common::modal::DisplayBuilder {};

// Decides which of the puzzle's message boxes may be on screen together, and stacks them. Those about a level go when
// it is won or left.
class MessageRegistry : public common::modal::MessageRegistry {
public:
    static MessageRegistry* getInstance();  // it takes the place of the common one, and ends with the game
    ~MessageRegistry() override;

    bool init() override;

    // Whether a message may appear now. Without `force` it may not when it is on screen already.
    virtual bool canDiplay(const std::string& id, bool force);
    MessageRectangleLayer* getDisplayedMessage(const std::string& id) override;  // null when it isn't on screen
    MessageAppearancePolicy getMessageAppearancePolicy(const std::string& newId, const std::string& displayedId);

protected:
    engine::Node* getStage() const override;
    float getMargin() const override;

private:
    void hideLevelMessages();
};

}  // namespace quorvel::modal
