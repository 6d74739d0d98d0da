#pragma once

#include "engine/base/Ref.h"

#include <box2d/b2_world_callbacks.h>

namespace muvex {

// Tells both entities of a contact about it, in every step in which they touch. Sensors touch
// without a word.
class ContactListener : public engine::Ref, public b2ContactListener {
public:
    void PostSolve(b2Contact* contact, const b2ContactImpulse* impulse) override;
};

}  // namespace muvex
