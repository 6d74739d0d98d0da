#pragma once

#include "engine/base/Ref.h"
#include "quorvel/model/board/BoardTypes.h"

namespace quorvel {

namespace character {
class Definition;
}

// The little fellow that rides on the falling blocks.
class BlockSetCharacter : public engine::Ref {
public:
    BlockSetCharacter();
    ~BlockSetCharacter() override;
    virtual void init(bool followBoard, character::Definition* definition);
    void setAllowDynamicEntries(bool allow);
    virtual void setBlock(Block* block);
    virtual void setRotation(BlockDirection direction);
    virtual void recalculateTargetBlock();
    void scheduleBoredAnimationWhenIdle();
    void refreshColor();
    void removeSelf(float delay, float seconds);

    // What happens to the set.
    void beginBlockDrop();
    void endBlockDrop();
    void eatBlock();
    void eatWrongBlock();
    void noSolutionFound();
};

}  // namespace quorvel
