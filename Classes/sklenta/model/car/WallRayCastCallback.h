#pragma once

#include <box2d/box2d.h>

#include <functional>

namespace sklenta::model {

// Hears of walls along rays of one length, each time of one that is nearer than all before.
class WallRayCastCallback : public b2RayCastCallback {
public:
    explicit WallRayCastCallback(std::function<void(b2Body*)> onHit) : onHit_(std::move(onHit)) {}

    float ReportFixture(b2Fixture* fixture, const b2Vec2& point, const b2Vec2& normal, float fraction) override;

private:
    std::function<void(b2Body*)> onHit_;
    float closest_ = 1;
};

}  // namespace sklenta::model
