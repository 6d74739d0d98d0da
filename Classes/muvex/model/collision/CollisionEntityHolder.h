#pragma once

#include "engine/base/Ref.h"

namespace muvex {

class CollisionEntity;

// What a physics body knows about the game: whose body it is, and the kind of thing that is. The
// body owns it.
class CollisionEntityHolder : public engine::Ref {
public:
    CollisionEntityHolder(CollisionEntity* entity, int type) : entity(entity), type(type) {}

    CollisionEntity* entity;
    int type;  // games keep one number for each class of entity
};

}  // namespace muvex
