/*
 * Gives Box2D a drawer for this world's shapes and returns the node that shows them. Box2D keeps
 * only a plain pointer to the drawer, so debugDraw_ has to own it.
 */
#include "simulation/model/DrawnWorld.h"

#include "muvex/model/collision/Box2dDebugScreenObject.h"
#include "muvex/model/collision/PhysicsDebugDraw.h"
#include "muvex/utils/Config.h"

#include <box2d/b2_world.h>

namespace simulation {

engine::Node* DrawnWorld::createDebugDrawNode() {
    debugDraw_ = std::make_unique<muvex::PhysicsDebugDraw>(getPixelsPerMetre());
    debugDraw_->SetFlags(b2Draw::e_shapeBit);
    getWorld()->SetDebugDraw(debugDraw_.get());

    auto* node = engine::autoreleased(new muvex::Box2dDebugScreenObject(this));
    muvex::Config::getInstance()->setValue("b2DebugDraw", true);  // after the node, which turns it off
    return node;
}

}  // namespace simulation
