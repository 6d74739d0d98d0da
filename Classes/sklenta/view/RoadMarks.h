#pragma once

#include "sklenta/model/levels/Level.h"

#include <array>

namespace engine {
class Node;
}

// What lies on the road. It shows while a car is near, and goes with its level.
namespace sklenta::view {

// Where the level's cursor stands. A bouncing one comes later, and drops onto the road.
void paintText(engine::Node* road, model::Level* level, const std::string& text, bool bouncing);
void paintFinishLine(engine::Node* road, model::Level* level);
std::array<engine::Vec2, 2> finishPosts(const model::Level* level);  // the ends of that line

}  // namespace sklenta::view
