#pragma once

#include "engine/math/Vec2.h"
#include "engine/scene/Node.h"
#include "muvex/model/actions/Action.h"

namespace quorvel {

class BlockSet;

// Goes with a block of the falling set, from set to set, until the level ends. While a set drops it has no target.
class FollowAction : public muvex::Action {
public:
    ~FollowAction() override;

    virtual engine::Node* calculateTarget(BlockSet* set) = 0;  // null: nothing to follow
    virtual engine::Vec2 getTargetPos() = 0;                   // on the screen
    void setTargetSprite(engine::Node* target) { target_ = target; }

protected:
    // Hears of the set from now on.
    void listen();
    virtual void onSetGenerated(BlockSet* set) = 0;
    virtual void onDropStarted() = 0;
    virtual void retarget() = 0;  // the drop has ended, or the set isn't where it was

    static BlockSet* getFallingSet();  // null also for one that has stopped

    // The block's place plus the offset. Without a target: the right edge, at the height of `follower`.
    engine::Vec2 placeBeside(engine::Node* follower, const engine::Vec2& offset) const;

    muvex::AtomicRef<engine::Node*> target_;
};

}  // namespace quorvel
