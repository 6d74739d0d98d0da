#pragma once

#include "steering/Vec3.h"

namespace steering {

class Vehicle;

// Something that vehicles drive around.
class Obstacle {
public:
    virtual ~Obstacle() = default;

    // Zero when the vehicle won't hit it within that time.
    virtual Vec3 avoidanceSteering(const Vehicle& vehicle, float minTimeToCollision) const = 0;
};

class SphericalObstacle : public Obstacle {
public:
    SphericalObstacle(float radius, const Vec3& center) : radius(radius), center(center) {}

    Vec3 avoidanceSteering(const Vehicle& vehicle, float minTimeToCollision) const override;
    Vec3 steeringPast(const Vehicle& vehicle) const;  // however far away it is

    float radius;
    Vec3 center;
};

}  // namespace steering
