#pragma once

#include "wires/model/player/Hopper.h"

namespace muvex {
class Path;
}

namespace wires {
class BirdSkeleton;
}

namespace wires::ghost {

struct State;

// The ghost of another player. It is alone in its world: all that it bumps into comes from the recording.
class Bird : public Hopper {
public:
    static inline int CollisionType = 0;
    static inline uint16_t CollisionFilter = 0;

    // It stands still at the path's present point until its body is made dynamic.
    static Bird* create(muvex::CollisionWorld& world, muvex::Path* path, BirdSkeleton* figure);

    void setPath(muvex::Path* path);  // it hops against that
    void hop() override;
    void makeSad();
    void reset();
    virtual void applyState(const State&) {}  // a cue, after the reader has played that state on it

    void handleCollision(muvex::CollisionEntityHolder* other, b2Body* otherBody) override;

private:
    engine::RefPtr<muvex::Path> path_;
    BirdSkeleton* figure_ = nullptr;  // a child
};

}  // namespace wires::ghost
