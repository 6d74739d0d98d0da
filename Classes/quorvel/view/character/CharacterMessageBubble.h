#pragma once

#include "engine/scene/Node.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/model/core/vars/Range.h"

#include <string>

namespace engine {
class Label;
}

namespace quorvel {

class CharacterMessageBubbleAction;
class DisplayBlock;

// What the character says, letter by letter, in a bubble that goes with the falling set.
class CharacterMessageBubble : public engine::Node {
public:
    CharacterMessageBubble();
    ~CharacterMessageBubble() override;
    bool init() override;
    void cleanup() override;

    virtual void show(const std::string& text, float seconds);  // 0: until it is hidden
    virtual void hide();
    virtual void reset() { hide(); }
    virtual bool isShown() { return !text_.empty(); }
    virtual bool isTransitioning() { return transitioning_; }  // fading in or out

    virtual void setTypingAnimationEnabled(bool enabled) { typing_ = enabled; }
    virtual bool isTypingAnimationInProgress();
    virtual void fastforwardTypingAnimation();

    // The dot between bubble and character.
    virtual void setArrowOffset(float offset);        // from the middle; it stays where it is while the set drops
    virtual void showPointer(const engine::Vec2&) {}  // the offset alone says where the dot is
    virtual void updatePointer() {}

    virtual void setFaceBlock(DisplayBlock* block);  // the block that speaks
    void setActionEnabled(bool enabled);             // follows the set
    void refreshVisibilityState();
    float getBackgroundWidth() const;  // units

private:
    void appear();
    void disappear();
    void typeText();

    engine::Node* background_ = nullptr;  // these three are children
    engine::Label* label_ = nullptr;
    engine::Node* pointer_ = nullptr;
    muvex::Range<float> arrowRange_;
    std::string text_;  // empty: hidden
    bool transitioning_ = false;
    bool typing_ = false;
    muvex::AtomicRef<DisplayBlock*> faceBlock_;
    muvex::AtomicRef<CharacterMessageBubbleAction*> followAction_;
};

}  // namespace quorvel
