#pragma once

#include <cmath>

namespace steering {

// A point, a direction or a force.
struct Vec3 {
    float x = 0;
    float y = 0;
    float z = 0;

    static const Vec3 zero;
    static const Vec3 up;
    static const Vec3 forward;
    static const Vec3 side;

    constexpr Vec3 operator+(const Vec3& o) const { return {x + o.x, y + o.y, z + o.z}; }
    constexpr Vec3 operator-(const Vec3& o) const { return {x - o.x, y - o.y, z - o.z}; }
    constexpr Vec3 operator-() const { return {-x, -y, -z}; }
    constexpr Vec3 operator*(float f) const { return {x * f, y * f, z * f}; }
    constexpr Vec3 operator/(float f) const { return {x / f, y / f, z / f}; }
    constexpr Vec3& operator+=(const Vec3& o) { return *this = *this + o; }
    constexpr bool operator==(const Vec3& o) const = default;

    constexpr float dot(const Vec3& o) const { return x * o.x + y * o.y + z * o.z; }
    constexpr Vec3 cross(const Vec3& o) const { return {y * o.z - z * o.y, z * o.x - x * o.z, x * o.y - y * o.x}; }
    constexpr float lengthSquared() const { return dot(*this); }
    float length() const { return std::sqrt(lengthSquared()); }
    float distance(const Vec3& o) const { return (*this - o).length(); }

    Vec3 normalized() const;              // zero stays zero
    Vec3 truncated(float longest) const;  // a shorter one stays as it is
    constexpr Vec3 perpendicularTo(const Vec3& unit) const { return *this - unit * dot(unit); }
};

inline constexpr Vec3 Vec3::zero{0, 0, 0};
inline constexpr Vec3 Vec3::up{0, 1, 0};
inline constexpr Vec3 Vec3::forward{0, 0, 1};
inline constexpr Vec3 Vec3::side{-1, 0, 0};

// These draw from the C library's generator.
float randomSigned();  // -1 to 1
Vec3 randomVectorInSphere();
Vec3 randomVectorOnDisk();  // y is 0

// Keeps `source` inside, or outside, the cone around the unit vector `basis` by turning it onto the cone's surface.
Vec3 limitDeviationAngle(bool inside, const Vec3& source, float coneCosine, const Vec3& basis);
Vec3 findPerpendicularIn3d(const Vec3& direction);  // of no particular length

}  // namespace steering
