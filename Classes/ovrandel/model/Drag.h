#pragma once

#include "engine/math/Vec2.h"

#include <functional>

namespace engine {
class Node;
}

namespace ovrandel::model {

// Calls back with every place of the layer to which a finger moves, for as long as it lives.
void followDrags(engine::Node* layer, std::function<void(const engine::Vec2&)> onMoved);

}  // namespace ovrandel::model
