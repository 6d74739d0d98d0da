#include "muvex/model/collision/CollisionEntityHolder.h"

#include "engine/physics/Physics.h"

namespace muvex {

CollisionEntityHolder* CollisionEntityHolder::of(const b2Body* body) {
    return dynamic_cast<CollisionEntityHolder*>(engine::physics::owner(body));
}

void CollisionEntityHolder::attach(b2Body* body, CollisionEntity* entity, int type) {
    detach(body);
    engine::physics::setOwner(body, new CollisionEntityHolder(entity, type));
}

void CollisionEntityHolder::detach(b2Body* body) {
    auto* holder = of(body);
    if (!holder) return;
    engine::physics::setOwner(body, nullptr);
    holder->release();
}

}  // namespace muvex
