#pragma once

#include "muvex/model/entities/CollisionEntity.h"

namespace vashtel {

// A picture on a circle round its parent's origin.
class Satellite : public muvex::CollisionEntity {
public:
    static int CollisionType;

    static Satellite* create(const std::string& picture, float radius, float angle);  // radians
    virtual void initCollision() {}                                                   // it has no body of its own
};

}  // namespace vashtel
