#pragma once

#include "steering/Vec3.h"

namespace steering {

// A road: a middle line with a width around it.
class Pathway {
public:
    virtual ~Pathway() = default;

    // The nearest point of the middle line, and its direction there. `outside` is how far the given point lies beyond
    // the road's edge: below 0 on the road.
    virtual Vec3 mapPointToPath(const Vec3& point, Vec3& tangent, float& outside) const = 0;
    virtual Vec3 mapPathDistanceToPoint(float pathDistance) const = 0;
    virtual float mapPointToPathDistance(const Vec3& point) const = 0;
};

}  // namespace steering
