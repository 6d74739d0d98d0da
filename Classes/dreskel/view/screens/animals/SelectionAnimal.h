#pragma once

#include "dreskel/model/players/AnimalDef.h"
#include "muvex/model/collision/CollisionWorld.h"
#include "muvex/model/entities/CollisionEntity.h"

namespace dreskel {

// An animal that dangles on a string from the rim of the planet.
class SelectionAnimal : public muvex::CollisionEntity {
public:
    // `angle`: where on the rim its string is tied, in radians, while the planet isn't turned.
    static SelectionAnimal* create(const AnimalDef& definition, muvex::CollisionEntity* planet, float angle);

    void attachToCircle(muvex::CollisionWorld* world);  // it appears beside the planet, in the same parent
    void detachFromCircle();                            // its string stays beside the panel
    void update(float dt) override;
    void pointOut(bool chosen);  // larger than the others

private:
    SelectionAnimal(muvex::CollisionEntity* planet, float angle) : planet_(planet), rimAngle_(angle) {}

    engine::Vec2 knot() const;
    void updateString();

    float ownScale_ = 1;
    muvex::AtomicRef<muvex::CollisionEntity*> planet_;
    float rimAngle_;
    muvex::AtomicRef<engine::Sprite*> string_;
};

}  // namespace dreskel
