#pragma once

#include "engine/base/Ref.h"
#include "engine/math/Vec2.h"

#include <box2d/b2_world_callbacks.h>

namespace muvex {

// Tells both entities of a contact about it, in every step in which they touch. Sensors touch
// without a word.
class ContactListener : public engine::Ref, public b2ContactListener {
public:
    void PostSolve(b2Contact* contact, const b2ContactImpulse* impulse) override;

    // Of the latest contact. The normal points from its first shape to its second; a wall is always the first.
    const engine::Vec2& getNormal() const { return normal_; }
    const engine::Vec2& getPoint() const { return point_; }  // metres
    b2Contact* getContact() const { return contact_; }       // null except while the entities are being told

private:
    engine::Vec2 normal_;
    engine::Vec2 point_;
    b2Contact* contact_ = nullptr;
};

}  // namespace muvex
