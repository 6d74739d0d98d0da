/*
 * Draws the object itself and then, if the switch is on and a physics world exists, has Box2D draw
 * that world through the installed debug drawer, which is lent this object's transform for the
 * call.
 */
#include "muvex/model/collision/Box2dDebugScreenObject.h"

#include "muvex/model/collision/CollisionWorld.h"
#include "muvex/model/collision/PhysicsDebugDraw.h"
#include "muvex/utils/Config.h"

#include <box2d/b2_world.h>

#include <utility>

namespace muvex {

namespace {

constexpr const char* SWITCH = "b2DebugDraw";

}  // namespace

Box2dDebugScreenObject::Box2dDebugScreenObject(CollisionWorld* world) : world_(world) {
    Config::getInstance()->setValue(SWITCH, false);
}

void Box2dDebugScreenObject::draw(engine::Renderer* renderer, const engine::Mat4& transform, uint32_t flags) {
    ScreenObject::draw(renderer, transform, flags);
    onDraw(transform, flags);
}

void Box2dDebugScreenObject::onDraw(const engine::Mat4& transform, uint32_t) {
    if (!Config::getInstance()->getValue(SWITCH).asBool() || !world_->getWorld()) return;
    // The transform is shared by everything that uses the drawer, so the former value is put back
    // afterwards.
    const engine::Mat4 before = std::exchange(PhysicsDebugDraw::transform, transform);
    world_->getWorld()->DebugDraw();
    PhysicsDebugDraw::transform = before;
}

}  // namespace muvex
