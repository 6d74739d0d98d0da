/*
 * Gives the rest of the world short ways to the current model, ship, collision world and loop,
 * looked up afresh on each call. It also unboxes event senders and holds helpers for random skew
 * and centring.
 */
#include "vashtel/model/World.h"

#include "engine/base/Dictionary.h"
#include "engine/scene/Node.h"
#include "muvex/model/events/Event.h"
#include "muvex/model/state/GameplaySession.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/walls/VSHCollisionWorld.h"

#include <cstdlib>

namespace vashtel {

VSHGameplayModel* world::model() { return VSHGameplayModel::getInstance(); }

GravityShip* world::ship() { return model()->getShip(); }

// The cast is unchecked, so the session's collision world must be a VSHCollisionWorld.
VSHCollisionWorld* world::physics() {
    return static_cast<VSHCollisionWorld*>(muvex::GameplaySession::getInstance()->getCollisionWorld());
}

muvex::MainGameLoop* world::loop() { return muvex::GameplaySession::getInstance()->getLoop(); }

// Gives 0 when no boxed number is found, which a caller can't tell from a real 0.
int world::numberOf(const muvex::Event* event) {
    const auto* number = muvex::senderOf<engine::IntObject>(event);
    return number ? number->getValue() : 0;
}

bool world::flagOf(const muvex::Event* event) {
    const auto* flag = muvex::senderOf<engine::BoolObject>(event);
    return flag && flag->getValue();
}

// With a 31-bit rand() the shift leaves 24 bits, which a float holds exactly, so the largest
// result is 1 - 2^-24 and never rounds up to 1.
float world::chance() { return static_cast<float>(std::rand() >> 7) * 0x1p-24f; }

engine::Vec2 world::wobble() {
    const float x = 3 + 16 * chance();
    return {x, 3 + 16 * chance()};
}

// Uses the parent's size at this moment: 100 by 60 puts the child at (50, 30), and a later resize
// doesn't move it.
void world::addCentred(engine::Node* parent, engine::Node* child, int z) {
    child->setPosition(engine::Vec2(parent->getContentSize()) / 2);
    parent->addChild(child, z);
}

}  // namespace vashtel
