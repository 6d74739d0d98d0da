/*
 * Casts a ray from an entity's body and tells whether it meets a fixture of the wanted type.
 * rayCast() clears the answer first, and ReportFixture() sets it while the cast runs.
 */
#include "dreskel/model/players/CollisionTypeCheckRayCast.h"

#include "engine/physics/Physics.h"
#include "muvex/model/collision/CollisionEntityHolder.h"

namespace dreskel {

void CollisionEntityRayCast::cast(const b2Vec2& ray) {
    const b2Body* body = entity_->getBody();
    // Without a body nothing is cast, and the answer stays no.
    if (body) engine::physics::rayCast(body->GetWorld(), this, body->GetPosition(), body->GetPosition() + ray);
}

bool CollisionTypeCheckRayCast::rayCast() {
    found_ = false;
    cast(ray_);
    return found_;
}

bool CollisionTypeCheckRayCast::rayCast(const b2Vec2& ray) {
    setRay(ray);
    return rayCast();
}

float CollisionTypeCheckRayCast::ReportFixture(b2Fixture* fixture, const b2Vec2&, const b2Vec2&, float) {
    const auto* holder = dynamic_cast<muvex::CollisionEntityHolder*>(engine::physics::owner(fixture));
    // To Box2D, 1 means go on along the whole ray and 0 means stop: other fixtures don't block the
    // view, and the first match ends the search.
    if (!holder || holder->type != type_) return 1;
    found_ = true;
    return 0;
}

}  // namespace dreskel
