#pragma once

#include "muvex/model/core/vars/Range.h"
#include "quorvel/view/character/BlockFollowAction.h"

namespace quorvel {

class CharacterMessageBubble;
class DisplayBlock;

// Keeps the character's speech bubble above it, within the width of the board.
class CharacterMessageBubbleAction : public BlockFollowAction {
public:
    CharacterMessageBubbleAction();
    ~CharacterMessageBubbleAction() override;

    virtual void setFollowedBlock(DisplayBlock* block);  // the character's face
    virtual void refreshMessageBubble();                 // its width has changed

    void start() override;
    engine::Node* calculateTarget(BlockSet* set) override;
    void update(float dt) override;

private:
    muvex::AtomicRef<DisplayBlock*> followedBlock_;
    CharacterMessageBubble* bubble_ = nullptr;  // the following node
    muvex::Range<float> xRange_;
};

}  // namespace quorvel
