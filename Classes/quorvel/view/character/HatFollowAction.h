#pragma once

#include "quorvel/model/board/BoardTypes.h"
#include "quorvel/view/character/BlockFollowAction.h"

namespace quorvel {

class DisplayBlock;

// Keeps a part of the character on the right block of the set: a hat on top, a tail behind. It vanishes during drops.
class HatFollowAction : public BlockFollowAction {
public:
    HatFollowAction();
    ~HatFollowAction() override;

    virtual void setFaceBlock(DisplayBlock* block);  // where the character looks from
    virtual void setAlgorithm(BestRefrenceBlockAlgorithm algorithm) { algorithm_ = algorithm; }
    virtual void setPositionOffset(const engine::Vec2& offset) { offset_ = offset; }

    engine::Node* calculateTarget(BlockSet* set) override;
    void setMoving(bool moving) override;

private:
    muvex::AtomicRef<DisplayBlock*> faceBlock_;
    BestRefrenceBlockAlgorithm algorithm_ = BestRefrenceBlockAlgorithm::HighestNear;
};

}  // namespace quorvel
