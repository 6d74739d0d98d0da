#include "ovrandel/model/Drag.h"

#include "engine/input/InputDispatcher.h"
#include "engine/scene/Node.h"
#include "ovrandel/model/Upward.h"

namespace ovrandel::model {

void followDrags(std::function<void(const engine::Vec2&)> onMoved) {
    engine::Node* layer = mainLayer();
    auto* listener = engine::TouchListener::create();
    listener->onTouchBegan = [](engine::Touch*, engine::Event*) { return true; };
    listener->onTouchMoved = [layer, onMoved = std::move(onMoved)](engine::Touch* touch, engine::Event*) {
        onMoved(layer->convertToNodeSpace(touch->getLocation()));
    };
    engine::InputDispatcher::get().add(listener, layer);
}

}  // namespace ovrandel::model
