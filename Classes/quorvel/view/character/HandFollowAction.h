#pragma once

#include "muvex/model/core/ScreenObject.h"
#include "quorvel/view/character/FollowAction.h"

namespace quorvel {

// A hand that points at the falling set. It trembles while the player pulls at the set.
class HandFollowAction : public FollowAction {
public:
    static constexpr int TAG = 3456;  // the one that the player's touches shake

    ~HandFollowAction() override;

    virtual HandFollowAction* hand(muvex::ScreenObject* hand);  // once, before it starts
    virtual void setShaking(float amount) { shaking_ = amount; }

    void start() override;
    void resetFields() override;
    engine::Vec2 getTargetPos() override;
    engine::Node* calculateTarget(BlockSet* set) override;

protected:
    void onSetGenerated(BlockSet* set) override;
    void onDropStarted() override;
    void retarget() override;

private:
    void follow();

    float shaking_ = 0;
    muvex::AtomicRef<muvex::ScreenObject*> hand_;
    bool moving_ = false;  // on the way to its target
};

}  // namespace quorvel
