#pragma once

#include "muvex/model/entities/CollisionEntity.h"

#include <box2d/box2d.h>

namespace dreskel {

// A question put along a ray that starts at an entity's body.
class CollisionEntityRayCast : public b2RayCastCallback {
public:
    explicit CollisionEntityRayCast(muvex::CollisionEntity* entity) : entity_(entity) {}

protected:
    void cast(const b2Vec2& ray);  // metres

private:
    muvex::CollisionEntity* entity_;  // owns this
};

// Is there a fixture of one kind along the ray? Only fixtures that carry a holder of their own count.
class CollisionTypeCheckRayCast : public CollisionEntityRayCast {
public:
    CollisionTypeCheckRayCast(muvex::CollisionEntity* entity, int type) : CollisionEntityRayCast(entity), type_(type) {}

    void setRay(const b2Vec2& ray) { ray_ = ray; }
    bool rayCast();
    bool rayCast(const b2Vec2& ray);

private:
    float ReportFixture(b2Fixture* fixture, const b2Vec2& point, const b2Vec2& normal, float fraction) override;

    int type_;
    b2Vec2 ray_{0, 0};
    bool found_ = false;
};

}  // namespace dreskel
