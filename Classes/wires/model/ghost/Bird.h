#pragma once

#include "wires/model/player/Hopper.h"

namespace muvex {
class Path;
}

namespace wires::ghost {

// The ghost of another player. It is alone in its world: all that it bumps into comes from the recording.
class Bird : public Hopper {
public:
    static inline int CollisionType = 0;
    static inline uint16_t CollisionFilter = 0;

    // It stands still at the path's present point until its body is made dynamic.
    static Bird* create(muvex::CollisionWorld& world, muvex::Path* path, BirdSkeleton* figure);

    void hop() override;
    void makeSad();
    void reset();

    void handleCollision(muvex::CollisionEntityHolder* other, b2Body* otherBody) override;

private:
    engine::RefPtr<muvex::Path> path_;
    BirdSkeleton* figure_ = nullptr;  // a child
};

}  // namespace wires::ghost
