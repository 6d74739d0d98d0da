#include "muvex/model/collision/CollisionEntityHolder.h"

#include "engine/physics/Physics.h"

#include <unordered_set>

namespace muvex {

namespace {

// A body's owner may be any object, also one that is gone, so it can't be asked what it is. Never destroyed: holders
// may go at exit.
std::unordered_set<const engine::Ref*>& livingHolders() {
    static auto& holders = *new std::unordered_set<const engine::Ref*>;
    return holders;
}

}  // namespace

CollisionEntityHolder::CollisionEntityHolder(CollisionEntity* entity, int type) : entity(entity), type(type) {
    livingHolders().insert(this);
}

CollisionEntityHolder::~CollisionEntityHolder() { livingHolders().erase(this); }

CollisionEntityHolder* CollisionEntityHolder::of(const b2Body* body) {
    engine::Ref* owner = engine::physics::owner(body);
    if (!livingHolders().contains(owner)) return nullptr;
    auto* holder = static_cast<CollisionEntityHolder*>(owner);
    // Another body's holder may lie where an owner that is gone used to be.
    return !holder->body_ || holder->body_ == body ? holder : nullptr;
}

void CollisionEntityHolder::attach(b2Body* body, CollisionEntity* entity, int type) {
    detach(body);
    auto* holder = new CollisionEntityHolder(entity, type);
    holder->body_ = body;
    engine::physics::setOwner(body, holder);
}

void CollisionEntityHolder::detach(b2Body* body) {
    auto* holder = of(body);
    if (!holder) return;
    engine::physics::setOwner(body, nullptr);
    for (b2Fixture* fixture = body->GetFixtureList(); fixture; fixture = fixture->GetNext()) {
        if (engine::physics::owner(fixture) == holder) engine::physics::setOwner(fixture, nullptr);
    }
    if (holder->body_) holder->release();
}

}  // namespace muvex
