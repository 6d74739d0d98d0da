/*
 * A single shared builder works on whichever entity set() chose last, and its calls return the
 * builder so that they chain. Finish one chain before starting another, since a second set()
 * redirects the first.
 */
#include "muvex/model/collision/collisionhelper.h"

#include "muvex/model/collision/CollisionEntityHolder.h"
#include "muvex/model/entities/CollisionEntity.h"
#include "muvex/model/state/GameplaySession.h"
#include "muvex/utils/Assertion.h"

namespace muvex {

// Initialised at compile time, so even the constructors of other globals can use it.
constinit collisionhelper collisionhelper::instance;

collisionhelper* collisionhelper::set(CollisionEntity* entity) {
    instance.entity_ = entity;
    return &instance;
}

engine::Node* collisionhelper::getNode() { return entity_; }

collisionhelper* collisionhelper::synctoview() {
    entity_->syncPhysicsWithView();
    return this;
}

collisionhelper* collisionhelper::syncfromview() {
    entity_->syncViewWithPhysics();
    return this;
}

// ContactListener finds the entity through this holder; without one, contacts of the body go
// unreported.
collisionhelper* collisionhelper::holder(int collisionType) {
    b2Body* body = entity_->getBody();
    if (!Assertion::make(body != nullptr, "the entity needs a body first")) return this;
    Assertion::make(!CollisionEntityHolder::of(body), "the body had a type already");
    CollisionEntityHolder::attach(body, entity_, collisionType);
    return this;
}

// Needs a session; the chosen entity is not passed on.
RoundBodyDefinition collisionhelper::newroundbody() {
    return RoundBodyDefinition(GameplaySession::getInstance()->getCollisionWorld());
}

}  // namespace muvex
