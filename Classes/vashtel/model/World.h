#pragma once

#include "engine/math/Vec2.h"

#include <numbers>

namespace engine {
class Node;
}
namespace muvex {
class Event;
class MainGameLoop;
}  // namespace muvex

namespace vashtel {

class GravityShip;
class VSHCollisionWorld;
class VSHGameplayModel;

// How the things of the world find each other, and the few habits that they share.
namespace world {

constexpr float PI = std::numbers::pi_v<float>;

VSHGameplayModel* model();
GravityShip* ship();
VSHCollisionWorld* physics();
muvex::MainGameLoop* loop();  // null while the session ends

int numberOf(const muvex::Event* event);  // a sender that is a boxed number
bool flagOf(const muvex::Event* event);   // a sender that is a boxed bool

float chance();         // 0 to below 1; for looks and jitters, so it leaves the shared generator alone
engine::Vec2 wobble();  // degrees of skew for something that was knocked

void addCentred(engine::Node* parent, engine::Node* child, int z = 0);

}  // namespace world

}  // namespace vashtel
