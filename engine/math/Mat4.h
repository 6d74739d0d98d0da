#pragma once

#include "engine/math/Rect.h"
#include "engine/math/Vec3.h"

namespace engine {

// A transform of the scene: columns one after the other, as OpenGL reads them.
struct Mat4 {
    float m[16] = {1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};

    static const Mat4 IDENTITY;
    static Mat4 translation(float x, float y, float z = 0);
    static Mat4 scaling(float x, float y, float z = 1);
    static Mat4 rotationX(float radians);
    static Mat4 rotationY(float radians);
    static Mat4 rotationZ(float radians);  // counter-clockwise
    static Mat4 orthographic(float left, float right, float bottom, float top, float near, float far);

    Mat4 operator*(const Mat4& o) const;
    bool operator==(const Mat4& o) const = default;
    Mat4 inverted() const;  // the identity when there is no inverse

    Vec2 transformPoint(const Vec2& p) const {
        return {m[0] * p.x + m[4] * p.y + m[12], m[1] * p.x + m[5] * p.y + m[13]};
    }
    Vec3 transformPoint(const Vec3& p) const;
};

}  // namespace engine
