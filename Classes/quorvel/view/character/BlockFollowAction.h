#pragma once

#include "quorvel/view/character/FollowAction.h"

namespace quorvel {

// Keeps a node above the middle of the falling set, in the colour of its top block.
class BlockFollowAction : public FollowAction {
public:
    ~BlockFollowAction() override;

    virtual void setFollowingNode(engine::Node* node);  // once, before it starts
    void start() override;
    void end() override;

    engine::Vec2 getTargetPos() override;
    engine::Node* calculateTarget(BlockSet* set) override;
    virtual void update(float dt);
    virtual void setMoving(bool moving) { moving_ = moving; }
    virtual bool isMoving() { return moving_; }

protected:
    static constexpr int FADE_TAG = 12;

    void onSetGenerated(BlockSet* set) override;
    void onDropStarted() override;
    void retarget() override;
    void fadeFollower(bool in);

    muvex::AtomicRef<engine::Node*> follower_;
    engine::Vec2 offset_;  // from the block that it follows

private:
    void letGo();
    void onWallBounced(BlockSet* set);

    bool moving_ = false;  // on the way to its target
};

}  // namespace quorvel
