#pragma once

#include "engine/math/Mat4.h"

namespace engine {

// A flat transform: what a node does to its own space. Much smaller and quicker than a Mat4.
//   x' = a x + c y + tx
//   y' = b x + d y + ty
struct Affine {
    float a = 1;
    float b = 0;
    float c = 0;
    float d = 1;
    float tx = 0;
    float ty = 0;

    constexpr Vec2 apply(const Vec2& p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }

    // First the right one, then this one.
    constexpr Affine operator*(const Affine& o) const {
        return {a * o.a + c * o.b, b * o.a + d * o.b,        a * o.c + c * o.d,
                b * o.c + d * o.d, a * o.tx + c * o.ty + tx, b * o.tx + d * o.ty + ty};
    }
    constexpr bool operator==(const Affine& o) const = default;

    Mat4 toMat4() const { return {{a, b, 0, 0, c, d, 0, 0, 0, 0, 1, 0, tx, ty, 0, 1}}; }
};

inline Mat4 operator*(const Mat4& m, const Affine& t) {
    Mat4 result;
    for (int i = 0; i < 4; ++i) {
        result.m[i] = m.m[i] * t.a + m.m[4 + i] * t.b;
        result.m[4 + i] = m.m[i] * t.c + m.m[4 + i] * t.d;
        result.m[8 + i] = m.m[8 + i];
        result.m[12 + i] = m.m[i] * t.tx + m.m[4 + i] * t.ty + m.m[12 + i];
    }
    return result;
}

}  // namespace engine
