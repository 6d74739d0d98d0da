#pragma once

#include "sklenta/model/levels/Level.h"

#include <array>

namespace engine {
class Node;
}

// What stands on the road. It shows while a car is near, and goes with its level.
namespace sklenta::view {

// Where the level's cursor stands. No car hides it and no skid mark. A bouncing one comes later, and drops onto the
// road.
void paintText(engine::Node* solidWorld, model::Level* level, const std::string& text, bool bouncing);
void paintFinishLine(engine::Node* road, model::Level* level);
std::array<engine::Vec2, 2> finishPosts(const model::Level* level);  // the ends of that line

}  // namespace sklenta::view
