/*
 * Builds a matrix from a normal and inverts it in place; the one made from (0, 1) turns that
 * normal to (1, 0).
 */
#include "muvex/utils/Matrix.h"

#include "muvex/utils/Assertion.h"

namespace muvex {

using engine::Vec2;

Matrix* Matrix::GetFromNormal(const Vec2& normal) { return new Matrix(normal.x, normal.y, -normal.y, normal.x); }

void Matrix::setNormal(const Vec2& normal) {
    a = normal.x;
    b = normal.y;
    c = -normal.y;
    d = normal.x;
}

void Matrix::scaleNormalOnly(float factor) {
    a *= factor;
    b *= factor;
}

Matrix* Matrix::invert() {
    const float determinant = a * d - b * c;
    if (!Assertion::make(determinant != 0)) return this;
    // Kept because a is overwritten first, while d still needs its old value.
    const float oldA = a;
    a = d / determinant;
    b = -b / determinant;
    c = -c / determinant;
    d = oldA / determinant;
    return this;
}

}  // namespace muvex
