#pragma once

#include "muvex/model/entities/CollisionEntity.h"

namespace vashtel {

// Something that floats on a planet until the ship touches it.
class Pickup : public muvex::CollisionEntity {
public:
    void initCollision();  // at its present place; it can be taken again
    void reset();          // out of the world
    bool isActive() { return hasParent(); }

    // For contacts, of which there may be several before it has gone: only the first one gives true.
    bool take();

protected:
    Pickup(int collisionType, float density) : collisionType_(collisionType), density_(density) {}
    bool initWithPicture(const std::string& picture, float width);
    virtual void onTaken() = 0;  // outside the physics step

private:
    int collisionType_;
    float density_;
    bool taken_ = false;
};

}  // namespace vashtel
