/*
 * Turns the engine's touch events into three plain handlers, with places converted to the world
 * node's space. The listener is registered on construction and removed on destruction.
 */
#include "simulation/model/Fingers.h"

#include "engine/input/InputDispatcher.h"
#include "engine/scene/Node.h"

namespace simulation {

Fingers::Fingers(const engine::Node* world, const Handlers& handlers) : listener_(engine::TouchListener::create()) {
    // Keeps the bare node pointer, so the world node must outlive this object; the handlers are
    // copied into the listener.
    const auto placeOf = [world](const engine::Touch* touch) {
        return world->convertToNodeSpace(touch->getLocation());
    };
    listener_->onTouchBegan = [placeOf, down = handlers.down](engine::Touch* touch, engine::Event*) {
        down(placeOf(touch));
        return true;
    };
    listener_->onTouchMoved = [placeOf, moved = handlers.moved](engine::Touch* touch, engine::Event*) {
        moved(placeOf(touch));
    };
    listener_->onTouchEnded = [up = handlers.up](engine::Touch*, engine::Event*) { up(); };
    listener_->onTouchCancelled = listener_->onTouchEnded;
    engine::InputDispatcher::get().add(listener_, 1);
}

Fingers::~Fingers() { engine::InputDispatcher::get().remove(listener_); }

}  // namespace simulation
