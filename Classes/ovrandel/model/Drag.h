#pragma once

#include "engine/math/Vec2.h"

#include <functional>

namespace ovrandel::model {

// Calls back with every place of the main layer to which a finger moves, for as long as that layer lives.
void followDrags(std::function<void(const engine::Vec2&)> onMoved);

}  // namespace ovrandel::model
