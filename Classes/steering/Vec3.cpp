/*
 * Holds the vector operations that need a branch, a loop or a root: scaling to a length, random
 * draws, and turning a vector to fit a cone.
 */
#include "steering/Vec3.h"

#include <cstdlib>

namespace steering {

Vec3 Vec3::normalized() const {
    const float size = length();
    // Guards the division, so callers may normalise a difference of two equal points.
    return size > 0 ? *this / size : *this;
}

Vec3 Vec3::truncated(float longest) const {
    return lengthSquared() > longest * longest ? *this * (longest / length()) : *this;
}

float randomSigned() { return 2 * (static_cast<float>(std::rand()) * 0x1p-31f) - 1; }

Vec3 randomVectorInSphere() {
    // Draws from the enclosing cube and discards what falls outside the sphere, which keeps the
    // spread even. About half the draws pass, so the loop is short.
    for (;;) {
        const Vec3 drawn{randomSigned(), randomSigned(), randomSigned()};
        if (drawn.length() < 1) return drawn;
    }
}

Vec3 randomVectorOnDisk() {
    for (;;) {
        const Vec3 drawn{randomSigned(), 0, randomSigned()};
        if (drawn.length() < 1) return drawn;
    }
}

Vec3 limitDeviationAngle(bool inside, const Vec3& source, float coneCosine, const Vec3& basis) {
    const float length = source.length();
    if (length == 0) return source;
    const float cosine = (source / length).dot(basis);
    // A larger cosine means a smaller angle, hence the opposite comparisons for inside and
    // outside.
    if (inside ? cosine >= coneCosine : cosine <= coneCosine) return source;

    const Vec3 outward = source.perpendicularTo(basis).normalized();
    // Cosine along the axis and sine away from it make a unit vector, scaled to the old length. A
    // cosine of 0.6 and a length of 10 give 6 along and 8 outward.
    return (basis * coneCosine + outward * std::sqrt(1 - coneCosine * coneCosine)) * length;
}

Vec3 findPerpendicularIn3d(const Vec3& direction) {
    const auto [x, y, z] = direction;
    // Signed values are compared, so {-1, 0, 0} picks the x axis and needs the fallback, while {1,
    // 0, 0} picks y.
    const Vec3 axis = x <= y && x <= z ? Vec3{1, 0, 0} : y <= z ? Vec3{0, 1, 0} : Vec3{0, 0, 1};
    const Vec3 across = direction.cross(axis);
    // A direction straight down an axis has picked that very axis: the next one serves.
    return across != Vec3::zero ? across : direction.cross({axis.z, axis.x, axis.y});
}

}  // namespace steering
