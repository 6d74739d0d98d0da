/*
 * Puts a solid's node where its body is and takes its turn about z from the body's angle.
 */
#include "common/physics/Solids.h"

#include "engine/physics/Physics.h"
#include "engine/scene/Node.h"
#include "muvex/utils/MathUtils.h"

namespace common {

void sync3d(const Scale& scale, const b2Body* body, engine::Node* solid) {
    solid->setPosition(scale.fromMeters(body->GetPosition()));
    const engine::Vec3 turn = solid->getRotation3D();
    // A body at angle 0 gives 90 degrees, and one turned a quarter to the left gives 0.
    solid->setRotation3D({turn.x, turn.y, 90 - muvex::MathUtils::fromRad(body->GetAngle())});
}

}  // namespace common
