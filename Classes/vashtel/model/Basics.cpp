/*
 * Small helpers for the world: unboxing what events carry, cheap randomness for looks, and
 * centring a child.
 */
#include "vashtel/model/Basics.h"

#include "engine/base/Dictionary.h"
#include "engine/scene/Node.h"
#include "muvex/model/events/Event.h"

#include <cstdlib>

namespace vashtel {

// A sender of another kind reads as 0, which can't be told from a real 0; flagOf likewise gives
// false.
int numberOf(const muvex::Event* event) {
    const auto* number = muvex::senderOf<engine::IntObject>(event);
    return number ? number->getValue() : 0;
}

bool flagOf(const muvex::Event* event) {
    const auto* flag = muvex::senderOf<engine::BoolObject>(event);
    return flag && flag->getValue();
}

// Where rand gives 31 bits, the shift leaves 24, as many as a float holds exactly, so the result
// can't round up to 1.
float chance() { return static_cast<float>(std::rand() >> 7) * 0x1p-24f; }

engine::Vec2 wobble() {
    const float x = 3 + 16 * chance();
    return {x, 3 + 16 * chance()};
}

void addCentred(engine::Node* parent, engine::Node* child, int z) {
    child->setPosition(engine::Vec2(parent->getContentSize()) / 2);
    parent->addChild(child, z);
}

}  // namespace vashtel
