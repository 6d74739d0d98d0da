#pragma once

#include "muvex/model/core/vars/Cancellable.h"

#include <box2d/box2d.h>

#include <functional>

namespace sklenta::model {

// Hears of walls along rays of one length, each time of one that is nearer than all before.
class WallRayCastCallback : public engine::Ref, public b2RayCastCallback {
public:
    static WallRayCastCallback* create(std::function<void(b2Body*)> onHit);

    // It lives until this is cancelled, and tells of nothing afterwards. Null from then on.
    muvex::Cancellable* getCancellable() const { return cancellable_; }

    float ReportFixture(b2Fixture* fixture, const b2Vec2& point, const b2Vec2& normal, float fraction) override;

private:
    std::function<void(b2Body*)> onHit_;
    engine::RefPtr<muvex::Cancellable> cancellable_;
    float closest_ = 1;
};

}  // namespace sklenta::model
