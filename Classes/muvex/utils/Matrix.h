#pragma once

#include "engine/base/Ref.h"
#include "engine/math/Vec2.h"

namespace muvex {

// Four numbers, rows (a, b) and (c, d), that turn and scale points.
class Matrix : public engine::Ref {
public:
    Matrix(float a, float b, float c, float d) : a(a), b(b), c(c), d(d) {}

    // These two hand out a share that the caller releases.
    static Matrix* GetFromNormal(const engine::Vec2& normal);
    Matrix* copy() const { return new Matrix(a, b, c, d); }

    void setNormal(const engine::Vec2& normal);
    void scaleNormalOnly(float factor);
    Matrix* invert();  // in place; one that has no inverse stays as it is

    engine::Vec2 multiply(const engine::Vec2& point) const {
        return {a * point.x + b * point.y, c * point.x + d * point.y};
    }
    engine::Vec2 projectPoint(const engine::Vec2& point) const { return multiply(point); }

    float a, b, c, d;
};

}  // namespace muvex
