/*
 * Passes finger moves on to a callback, in the layer's own coordinates.
 */
#include "ovrandel/model/Drag.h"

#include "engine/input/InputDispatcher.h"
#include "engine/scene/Node.h"

namespace ovrandel::model {

void followDrags(engine::Node* layer, std::function<void(const engine::Vec2&)> onMoved) {
    auto* listener = engine::TouchListener::create();
    // Accepts every touch wherever it begins, so a drag needn't start at the rope's end.
    listener->onTouchBegan = [](engine::Touch*, engine::Event*) { return true; };
    listener->onTouchMoved = [layer, onMoved = std::move(onMoved)](engine::Touch* touch, engine::Event*) {
        onMoved(layer->convertToNodeSpace(touch->getLocation()));
    };
    engine::InputDispatcher::get().add(listener, layer);
}

}  // namespace ovrandel::model
