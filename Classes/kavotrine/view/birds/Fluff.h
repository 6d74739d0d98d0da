#pragma once

#include "engine/math/Vec2.h"

namespace engine {
class Node;
}

// Light things that fly about when the aviator does. Each leaves its parent by itself.
namespace kavotrine::fluff {

void puff(engine::Node* parent, const engine::Vec2& at, float width);   // where a wing has struck the air
void flash(engine::Node* parent, const engine::Vec2& at, float width);  // where something was hit

// Thrown by so many units, it then sails down, rocking.
void leaf(engine::Node* parent, const engine::Vec2& at, const engine::Vec2& push);
void feather(engine::Node* parent, const engine::Vec2& at, const engine::Vec2& push, float seconds);

}  // namespace kavotrine::fluff
