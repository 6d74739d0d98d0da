#include "simulation/model/Fingers.h"

#include "engine/input/InputDispatcher.h"
#include "engine/scene/Node.h"
#include "simulation/model/Stage.h"

namespace simulation {

namespace {

engine::Vec2 placeOf(const engine::Touch* touch) {
    return Stage::get().getWorldNode()->convertToNodeSpace(touch->getLocation());
}

}  // namespace

Fingers::Fingers(const Handlers& handlers) : listener_(engine::TouchListener::create()) {
    listener_->onTouchBegan = [down = handlers.down](engine::Touch* touch, engine::Event*) {
        down(placeOf(touch));
        return true;
    };
    listener_->onTouchMoved = [moved = handlers.moved](engine::Touch* touch, engine::Event*) { moved(placeOf(touch)); };
    listener_->onTouchEnded = [up = handlers.up](engine::Touch*, engine::Event*) { up(); };
    listener_->onTouchCancelled = listener_->onTouchEnded;
    engine::InputDispatcher::get().add(listener_, 1);
}

Fingers::~Fingers() { engine::InputDispatcher::get().remove(listener_); }

}  // namespace simulation
