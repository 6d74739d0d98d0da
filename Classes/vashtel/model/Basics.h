#pragma once

#include "engine/math/Vec2.h"

#include <numbers>

namespace engine {
class Node;
}
namespace muvex {
class Event;
}

// The few words that every part of the game uses.
namespace vashtel {

constexpr float PI = std::numbers::pi_v<float>;

int numberOf(const muvex::Event* event);  // a sender that is a boxed number
bool flagOf(const muvex::Event* event);   // a sender that is a boxed bool

float chance();         // 0 to below 1; for looks and jitters, so it leaves the shared generator alone
engine::Vec2 wobble();  // degrees of skew for something that was knocked

void addCentred(engine::Node* parent, engine::Node* child, int z = 0);

}  // namespace vashtel
