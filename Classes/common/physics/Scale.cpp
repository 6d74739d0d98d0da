/*
 * Copies place and turn between a scene node and a body, in either direction, changing between
 * screen units and metres and between degrees and radians.
 */
#include "common/physics/Scale.h"

#include "engine/physics/Physics.h"
#include "engine/scene/Node.h"
#include "muvex/utils/MathUtils.h"

namespace common {

// Nodes turn clockwise, bodies the other way.
void Scale::sync(const b2Body* body, engine::Node* node) const {
    node->setPosition(fromMeters(body->GetPosition()));
    // A quarter turn to the left, about 1.57 radians, becomes -90 degrees.
    node->setRotation(-muvex::MathUtils::fromRad(body->GetAngle()));
}

void Scale::sync(const engine::Node* node, b2Body* body) const {
    engine::physics::setTransform(body, toMeters(node->getPosition()), -muvex::MathUtils::toRad(node->getRotation()));
}

}  // namespace common
