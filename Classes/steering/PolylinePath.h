#pragma once

#include "steering/Pathway.h"

#include <vector>

namespace steering {

// A road of straight pieces. `radius` is half its width; a cyclic one leads from its last point back to the first.
class PolylinePath : public virtual Pathway {
public:
    PolylinePath(int pointCount, const Vec3* points, float radius, bool cyclic);
    void initialize(int pointCount, const Vec3* points, float radius, bool cyclic);

    Vec3 mapPointToPath(const Vec3& point, Vec3& tangent, float& outside) const override;
    Vec3 mapPathDistanceToPoint(float pathDistance) const override;  // stops at the ends, or goes round
    float mapPointToPathDistance(const Vec3& point) const override;

    const std::vector<Vec3>& points() const { return points_; }  // of a cyclic path: with the first one again

private:
    struct Segment {
        Vec3 start;
        Vec3 end;
        Vec3 direction;  // zero where a point stands twice
        float length = 0;
    };
    struct Foot {
        Vec3 point;
        Vec3 tangent;
        float pathDistance = 0;
    };

    Foot nearestTo(const Vec3& point) const;

    std::vector<Vec3> points_;
    std::vector<Segment> segments_;
    float radius_ = 0;
    bool cyclic_ = false;
    float totalLength_ = 0;
};

}  // namespace steering
