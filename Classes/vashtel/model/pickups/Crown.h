#pragma once

#include "muvex/model/entities/CollisionEntity.h"

namespace vashtel {

class Planet;

// Waits where the best attempt at a level ended, rides on the ship that gets there again, and falls off in a crash.
class Crown : public muvex::CollisionEntity {
public:
    static int CollisionType;

    static Crown* create();
    ~Crown() override;  // reset() it first

    void setPlanetSequence(int sequence) { planetSequence_ = sequence; }
    int getPlanetSequence() const { return planetSequence_; }  // -1 while it is nowhere
    void follow(Node* node);
    bool isFollowing() const { return following_; }
    void unfollow(Planet* planet);  // it tumbles about, within that planet if there is one
    void initCollision();
    void update(float dt) override;
    void reset();  // out of the world

private:
    int planetSequence_ = -1;
    bool following_ = false;
    b2Body* cage_ = nullptr;
};

}  // namespace vashtel
