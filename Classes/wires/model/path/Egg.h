#pragma once

#include "muvex/model/entities/CollisionEntity.h"
#include "muvex/model/path/PathPoint.h"
#include "muvex/model/path/PathPointObject.h"

namespace wires {

// Floats between two wires. Touched by the player, it falls ahead and parts the first wire that it hits.
class Egg : public muvex::CollisionEntity, public muvex::PathPointAware {
public:
    enum class State { Away, InTheSky, Falling, Broken };

    static inline int CollisionType = 0;
    static inline uint16_t CollisionFilter = 0;

    // The sender is the egg.
    static int EVENT_PICKED_UP;  // never sent: a touched egg drops at once
    static int EVENT_CREATED;
    static int EVENT_DROPPED;
    static int EVENT_REMOVED;

    static Egg* create();

    void placeInSky(muvex::PathPoint* point = nullptr);  // where it stands; it goes when the path drops the point
    void pickup();                                       // drops it, once
    void drop();
    void reset();

    State getState() const { return state_; }
    bool isOnTheSide() const { return false; }  // nobody carries an egg
    bool isActiveInScene() const { return state_ != State::Away; }

    void update(float dt) override;
    void handleCollision(muvex::CollisionEntityHolder* other, b2Body* otherBody) override;
    void removeFromPath() override;

private:
    void createBody(uint16_t mask);

    State state_ = State::Away;
    muvex::PathPoint* point_ = nullptr;  // that knows of it
};

}  // namespace wires
