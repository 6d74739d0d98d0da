#pragma once

#include "engine/base/Ref.h"

class b2Body;

namespace muvex {

class CollisionEntity;

// What a physics body knows about the game: whose body it is, and the kind of thing that is. The
// body owns it.
class CollisionEntityHolder : public engine::Ref {
public:
    CollisionEntityHolder(CollisionEntity* entity, int type);
    ~CollisionEntityHolder() override;

    CollisionEntity* entity;
    int type;  // games keep one number for each class of entity

    static CollisionEntityHolder* of(const b2Body* body);                 // null when it has none
    static void attach(b2Body* body, CollisionEntity* entity, int type);  // in place of an earlier one
    static void detach(b2Body* body);                                     // leaves any other owner alone

private:
    const b2Body* body_ = nullptr;  // the one that `attach` made it for
};

}  // namespace muvex
