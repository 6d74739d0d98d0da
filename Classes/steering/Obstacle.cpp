/*
 * Steers a vehicle past a sphere when its present course would hit it soon enough.
 */
#include "steering/Obstacle.h"

#include "steering/Vehicle.h"

namespace steering {

Vec3 SphericalObstacle::avoidanceSteering(const Vehicle& vehicle, float minTimeToCollision) const {
    Vehicle::PathIntersection hit;
    vehicle.findNextIntersectionWithSphere(*this, hit);
    // Time becomes distance at the present speed: 2 seconds at speed 10 heed a hit nearer than 20.
    return hit.intersect && hit.distance < minTimeToCollision * vehicle.speed() ? steeringPast(vehicle) : Vec3::zero;
}

Vec3 SphericalObstacle::steeringPast(const Vehicle& vehicle) const {
    // The sideways part of the line from the centre to the vehicle, so it pushes towards the side
    // the vehicle is already on.
    const Vec3 aside = (vehicle.position() - center).perpendicularTo(vehicle.forward()).normalized();
    return aside * vehicle.maxForce() + vehicle.forward() * vehicle.maxForce() * 0.75f;
}

}  // namespace steering
