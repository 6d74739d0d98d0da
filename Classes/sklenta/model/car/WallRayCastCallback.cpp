#include "sklenta/model/car/WallRayCastCallback.h"

#include "sklenta/model/World.h"

namespace sklenta::model {

float WallRayCastCallback::ReportFixture(b2Fixture* fixture, const b2Vec2&, const b2Vec2&, float fraction) {
    if (CONTACTS.getContactType(fixture->GetBody()) != WALL) return closest_;
    if (fraction > closest_) return fraction;
    closest_ = fraction;
    onHit_(fixture->GetBody());
    return closest_;
}

}  // namespace sklenta::model
