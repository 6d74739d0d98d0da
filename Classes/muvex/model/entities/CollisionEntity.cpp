/*
 * Ties a view object to a Box2D body and copies position and rotation between them. The entity
 * owns its body: replacing it or destroying the entity gives the body up for destruction. A shared
 * set lists the entities that have a body, so that forgetBodiesOf() can clear their pointers for a
 * given world. Changes of body_ must keep that set in step, which adoptBody() does.
 */
#include "muvex/model/entities/CollisionEntity.h"

#include "engine/physics/Physics.h"
#include "muvex/model/collision/CollisionEntityHolder.h"
#include "muvex/model/collision/PhysicsUnits.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/MathUtils.h"

#include <utility>

namespace muvex {

CollisionEntity* CollisionEntity::create() {
    auto* entity = autoreleased(new CollisionEntity);
    entity->init();
    return entity;
}

CollisionEntity::~CollisionEntity() {
    // The holder goes first: a contact of the running step must not find this entity any more.
    if (body_) CollisionEntityHolder::detach(body_);
    CollisionEntity::freeBody();
}

std::set<CollisionEntity*>& CollisionEntity::withBody() {
    static auto* entities = new std::set<CollisionEntity*>;  // also there for entities that go at exit
    return *entities;
}

// Clears the pointers without destroying anything, as Box2D frees bodies together with their
// world. It has to run while the bodies still exist, because it asks each for its world.
void CollisionEntity::forgetBodiesOf(b2World* world) {
    std::erase_if(withBody(), [world](CollisionEntity* entity) {
        if (entity->body_->GetWorld() != world) return false;
        // Set directly, because adoptBody() would erase from the set while erase_if is walking
        // through it.
        entity->body_ = nullptr;
        return true;
    });
}

void CollisionEntity::adoptBody(b2Body* body) {
    body_ = body;
    if (body) {
        withBody().insert(this);
    } else {
        withBody().erase(this);
    }
}

void CollisionEntity::freeBody() {
    if (!body_) return;
    b2Body* body = body_;
    adoptBody(nullptr);
    CollisionEntityHolder::detach(body);
    engine::physics::destroyBodySoon(body);
}

void CollisionEntity::setBody(b2Body* body) {
    // Without this, setting the same body again would free it and then keep a pointer to it.
    if (body == body_) return;
    freeBody();
    adoptBody(body);
}

void CollisionEntity::update(float) {
    if (body_) syncPhysicsWithView();
}

void CollisionEntity::setCollisionEnabled(bool enabled) {
    b2Fixture* fixture = body_ ? body_->GetFixtureList() : nullptr;
    if (!Assertion::make(fixture != nullptr, "there is nothing that could collide")) return;
    if (enabled) {
        engine::physics::setFilter(fixture, savedFilter_);
        return;
    }
    b2Filter filter = fixture->GetFilterData();
    // Saving the empty mask would keep collisions off for good.
    if (!Assertion::make(filter.maskBits != 0, "collisions are off already")) return;
    savedFilter_ = filter;
    // An empty mask matches no category; category and group stay as they were.
    filter.maskBits = 0;
    engine::physics::setFilter(fixture, filter);
}

void CollisionEntity::setBodyPosition(const engine::Vec2& position) {
    // The transform is set as a whole, so the current angle is passed along to keep it.
    if (body_) engine::physics::setTransform(body_, toPhysics(position), body_->GetAngle());
}

void CollisionEntity::moveBody(float dx, float dy) {
    if (body_) engine::physics::setTransform(body_, body_->GetPosition() + toPhysics({dx, dy}), body_->GetAngle());
}

void CollisionEntity::setBodyRotation(float angle) {
    if (body_) engine::physics::setTransform(body_, body_->GetPosition(), angle);
}

// Copies from the body to the view; syncViewWithPhysics() copies the other way.
void CollisionEntity::syncPhysicsWithView() {
    if (!body_) return;
    setPosition(toView(body_->GetPosition()));
    // View and body turn in opposite directions, so both sync methods negate the angle.
    setRotation(-MathUtils::fromRad(body_->GetAngle()));
}

void CollisionEntity::syncViewWithPhysics() {
    if (body_) engine::physics::setTransform(body_, toPhysics(getPosition()), -MathUtils::toRad(getRotation()));
}

}  // namespace muvex
