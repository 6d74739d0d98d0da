/*
 * Pins down the easing curves and the plane and space transforms by fixed numbers and by laws they
 * must keep. The curves are compared with a table, then checked for exact ends, small steps and
 * mirror symmetry. Affine and Mat4 are run over the same point and must agree, and the inverse is
 * tested by multiplying back. The last test fixes the conventions for angles, empty vectors and
 * rectangle borders.
 */
#include "engine/math/Affine.h"
#include "engine/math/Ease.h"

#include <gtest/gtest.h>

#include <cmath>
#include <numbers>

using namespace engine;

namespace {

constexpr float QUARTER = std::numbers::pi_v<float> / 2;

void expectNear(const Mat4& a, const Mat4& b, float tolerance = 1e-4f) {
    for (int i = 0; i < 16; ++i) EXPECT_NEAR(a.m[i], b.m[i], tolerance) << i;
}

}  // namespace

// Every curve at a quarter of its way; the numbers are those that game files use.
TEST(Ease, EachNumberHasItsCurve) {
    // The index is the curve's number: 0, then ten groups of three, then 31. For the second power,
    // in gives 0.25² = 0.0625, out gives 1 - 0.75² = 0.4375.
    constexpr float AT_A_QUARTER[] = {
        0.25f,                              // linear
        0.076120f,  0.382683f, 0.146447f,   // sine: in, out, in and out
        0.0625f,    0.4375f,   0.125f,      // powers of 2 to 5
        0.015625f,  0.578125f, 0.0625f,     //
        0.003906f,  0.683594f, 0.03125f,    //
        0.000977f,  0.762695f, 0.015625f,   //
        0.005524f,  0.823223f, 0.015625f,   // exponential
        0.031754f,  0.661438f, 0.066987f,   // circle
        -0.005524f, 0.911612f, -0.007813f,  // elastic
        -0.064137f, 0.817410f, -0.043849f,  // back
        0.027344f,  0.472656f, 0.117188f,   // bounce
        0.25f,                              // no such number
    };
    for (int number = 0; number <= 31; ++number)
        EXPECT_NEAR(ease(static_cast<EaseType>(number), 0.25f), AT_A_QUARTER[number], 2e-6f) << number;
}

TEST(Ease, RunsFromEndToEndWithoutJumpsAndBackTheSameWay) {
    for (int number = 0; number <= 31; ++number) {
        const auto type = static_cast<EaseType>(number);
        // The ends must be met exactly, so there is no tolerance here.
        EXPECT_EQ(ease(type, 0), 0);
        EXPECT_EQ(ease(type, 1), 1);
        for (int i = 0; i < 1000; ++i) {
            const float t = static_cast<float>(i) / 1000;
            EXPECT_NEAR(ease(type, t), ease(type, t + 0.001f), 0.05f) << number << " at " << t;
            // With the second power, out at 0.75 is 0.9375, which is 1 minus in at 0.25.
            EXPECT_NEAR(ease(mirrored(type), t), 1 - ease(type, 1 - t), 1e-4f) << number << " at " << t;
        }
    }
    // The rate is an exponent: 0.5³ = 0.125, and the cube root leads back.
    EXPECT_FLOAT_EQ(easeRateIn(0.5f, 3), 0.125f);
    EXPECT_FLOAT_EQ(easeRateOut(0.125f, 3), 0.5f);
}

TEST(Mat4, InvertsAndAgreesWithFlatTransforms) {
    const Affine turned{0, 2, -1, 0.5f, 30, -40};
    const Affine moved{1, 0, 0, 3, 5, 6};
    const Vec2 point(7, -3);
    const Vec2 result = turned.apply(moved.apply(point));
    // The right-hand factor acts first. Halves and whole numbers stay exact in floats, so equality
    // can be demanded.
    EXPECT_EQ((turned * moved).apply(point), result);
    EXPECT_EQ((turned.toMat4() * moved.toMat4()).transformPoint(point), result);
    expectNear(turned.toMat4() * moved, turned.toMat4() * moved.toMat4());

    const Mat4 tilted = Mat4::orthographic(-10, 330, 0, 480, -960, 960) * Mat4::translation(3, 4, 5) *
                        Mat4::rotationX(0.4f) * Mat4::rotationY(-1) * Mat4::rotationZ(2) * Mat4::scaling(2, 0.1f, 3);
    expectNear(tilted * tilted.inverted(), Mat4::IDENTITY);
    expectNear(tilted.inverted() * tilted, Mat4::IDENTITY);
    // A matrix that flattens an axis has no inverse; the identity stands in.
    EXPECT_EQ(Mat4::scaling(1, 0).inverted(), Mat4::IDENTITY);
}

TEST(Geometry, TurnsCounterClockwiseWithYUp) {
    const Vec2 right(1, 0), up(0, 1);
    EXPECT_LT(right.rotated(QUARTER).distance(up), 1e-6f);
    EXPECT_LT(Mat4::rotationZ(QUARTER).transformPoint(right).distance(up), 1e-6f);
    EXPECT_FLOAT_EQ(right.angleTo(up), QUARTER);
    EXPECT_FLOAT_EQ(up.angleTo(right), -QUARTER);
    EXPECT_FLOAT_EQ(up.angle(), QUARTER);
    EXPECT_EQ(Vec2().normalized(), Vec2());

    EXPECT_TRUE(Rect(0, 0, 2, 2).containsPoint({2, 0}));
    // The union spans x from -1 to 2 and y from 0 to 6.
    EXPECT_EQ(Rect(0, 0, 2, 2).unionWith(Rect(-1, 1, 1, 5)), Rect(-1, 0, 3, 6));
}
