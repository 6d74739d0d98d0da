/*
 * Narrows what Box2D meets along its rays down to walls, and passes on those no farther than the
 * nearest so far, counted over all rays cast with the same callback.
 */
#include "sklenta/model/car/WallRayCastCallback.h"

#include "sklenta/model/World.h"

namespace sklenta::model {

WallRayCastCallback* WallRayCastCallback::create(std::function<void(b2Body*)> onHit) {
    auto* callback = engine::autoreleased(new WallRayCastCallback);
    callback->onHit_ = std::move(onHit);
    callback->cancellable_ = muvex::Cancellable::create([callback] { callback->cancellable_.reset(); });
    callback->cancellable_->associate(callback);
    return callback;
}

float WallRayCastCallback::ReportFixture(b2Fixture* fixture, const b2Vec2&, const b2Vec2&, float fraction) {
    // Returning 0 ends the ray.
    if (!cancellable_) return 0;
    // Other bodies leave the ray cut at the nearest wall so far.
    if (CONTACTS.getContactType(fixture->GetBody()) != WALL) return closest_;
    if (fraction > closest_) return fraction;
    closest_ = fraction;
    onHit_(fixture->GetBody());
    return closest_;
}

}  // namespace sklenta::model
