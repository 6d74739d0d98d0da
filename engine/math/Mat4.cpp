/*
 * Builds, multiplies, inverts and applies 4 × 4 transforms. The element at a column and row is
 * m[column * 4 + row], so the translation sits in m[12] to m[14]. The builders start from the
 * identity that a default Mat4 holds, or list the sixteen numbers column by column. Points are
 * columns to the right of the matrix, which fixes the order of products.
 */
#include "engine/math/Mat4.h"

#include <algorithm>
#include <cmath>

namespace engine {

const Mat4 Mat4::IDENTITY;

Mat4 Mat4::translation(float x, float y, float z) {
    Mat4 t;
    t.m[12] = x;
    t.m[13] = y;
    t.m[14] = z;
    return t;
}

Mat4 Mat4::scaling(float x, float y, float z) {
    Mat4 t;
    t.m[0] = x;
    t.m[5] = y;
    t.m[10] = z;
    return t;
}

Mat4 Mat4::rotationX(float radians) {
    const float c = std::cos(radians), s = std::sin(radians);
    return {{1, 0, 0, 0, 0, c, s, 0, 0, -s, c, 0, 0, 0, 0, 1}};
}

Mat4 Mat4::rotationY(float radians) {
    const float c = std::cos(radians), s = std::sin(radians);
    return {{c, 0, -s, 0, 0, 1, 0, 0, s, 0, c, 0, 0, 0, 0, 1}};
}

Mat4 Mat4::rotationZ(float radians) {
    const float c = std::cos(radians), s = std::sin(radians);
    return {{c, s, 0, 0, -s, c, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1}};
}

// Maps the box to -1..1 on each axis. With left 0 and right 800, x = 800 gives 2 - 1 = 1 and x = 0
// gives -1. The view looks down -z, so z = -near lands on -1. Opposite sides must differ, or the
// divisions have a zero divisor.
Mat4 Mat4::orthographic(float left, float right, float bottom, float top, float near, float far) {
    Mat4 t = scaling(2 / (right - left), 2 / (top - bottom), -2 / (far - near));
    t.m[12] = -(right + left) / (right - left);
    t.m[13] = -(top + bottom) / (top - bottom);
    t.m[14] = -(far + near) / (far - near);
    return t;
}

// The product applies o first and then this one: each of its columns is this matrix times the same
// column of o.
Mat4 Mat4::operator*(const Mat4& o) const {
    Mat4 product;
    for (int column = 0; column < 4; ++column)
        for (int row = 0; row < 4; ++row) {
            const float* right = o.m + column * 4;
            product.m[column * 4 + row] =
                m[row] * right[0] + m[4 + row] * right[1] + m[8 + row] * right[2] + m[12 + row] * right[3];
        }
    return product;
}

Mat4 Mat4::inverted() const {
    // By 2 × 2 blocks: the upper two rows' determinants and the lower two rows'.
    const auto pair = [this](int a, int b, int row) {
        return double(m[a * 4 + row]) * m[b * 4 + row + 1] - double(m[b * 4 + row]) * m[a * 4 + row + 1];
    };
    const double a0 = pair(0, 1, 0), a1 = pair(0, 2, 0), a2 = pair(0, 3, 0), a3 = pair(1, 2, 0), a4 = pair(1, 3, 0),
                 a5 = pair(2, 3, 0);
    const double b0 = pair(0, 1, 2), b1 = pair(0, 2, 2), b2 = pair(0, 3, 2), b3 = pair(1, 2, 2), b4 = pair(1, 3, 2),
                 b5 = pair(2, 3, 2);
    const double determinant = a0 * b5 - a1 * b4 + a2 * b3 + a3 * b2 - a4 * b1 + a5 * b0;
    // Catches a singular matrix, and also NaN or infinity that came in with the elements.
    if (determinant == 0 || !std::isfinite(determinant)) return {};

    // Listed in the order of m, already transposed, so dividing by the determinant finishes the
    // inverse. For scaling(2, 4) the determinant is 8 and the first entry is 4, which gives 0.5.
    const double cofactors[16] = {
        m[5] * b5 - m[9] * b4 + m[13] * b3,   -m[1] * b5 + m[9] * b2 - m[13] * b1, m[1] * b4 - m[5] * b2 + m[13] * b0,
        -m[1] * b3 + m[5] * b1 - m[9] * b0,   -m[4] * b5 + m[8] * b4 - m[12] * b3, m[0] * b5 - m[8] * b2 + m[12] * b1,
        -m[0] * b4 + m[4] * b2 - m[12] * b0,  m[0] * b3 - m[4] * b1 + m[8] * b0,   m[7] * a5 - m[11] * a4 + m[15] * a3,
        -m[3] * a5 + m[11] * a2 - m[15] * a1, m[3] * a4 - m[7] * a2 + m[15] * a0,  -m[3] * a3 + m[7] * a1 - m[11] * a0,
        -m[6] * a5 + m[10] * a4 - m[14] * a3, m[2] * a5 - m[10] * a2 + m[14] * a1, -m[2] * a4 + m[6] * a2 - m[14] * a0,
        m[2] * a3 - m[6] * a1 + m[10] * a0};
    Mat4 inverse;
    for (int i = 0; i < 16; ++i) inverse.m[i] = static_cast<float>(cofactors[i] / determinant);
    return inverse;
}

// Takes the point's fourth part as 1, so the translation counts. The bottom row is ignored and
// nothing is divided by w, which suits transforms without perspective.
Vec3 Mat4::transformPoint(const Vec3& p) const {
    return {m[0] * p.x + m[4] * p.y + m[8] * p.z + m[12], m[1] * p.x + m[5] * p.y + m[9] * p.z + m[13],
            m[2] * p.x + m[6] * p.y + m[10] * p.z + m[14]};
}

}  // namespace engine
