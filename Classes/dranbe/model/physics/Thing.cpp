/*
 * Ties one body to the life of its object: it goes with `destroy`, or at the latest with the
 * object.
 */
#include "dranbe/model/physics/Thing.h"

#include "engine/physics/Physics.h"

#include <utility>

namespace dranbe::model {

Thing::~Thing() { engine::physics::destroyBody(body); }

void Thing::destroy() {
    b2::contacts()->unregisterListener(this);
    // The pointer is cleared, so the destructor can't destroy the same body again.
    engine::physics::destroyBody(std::exchange(body, nullptr));
}

b2BodyDef Thing::bodyAt(const Vec2& position, b2BodyType type) {
    b2BodyDef definition;
    definition.type = type;
    definition.position = b2::toMeters(position);
    definition.linearDamping = definition.angularDamping = 0.5f;
    definition.gravityScale = 0;
    return definition;
}

}  // namespace dranbe::model
