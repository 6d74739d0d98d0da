/*
 * Compares points by their distance, so the tolerance is a circle around the expected point and
 * not a margin for each axis.
 */
#pragma once

#include "engine/math/Vec2.h"

#include <gmock/gmock.h>

MATCHER_P2(IsNear, point, tolerance, "") {
    *result_listener << "which is " << arg.x << ", " << arg.y << " instead of " << point.x << ", " << point.y;
    return arg.distance(point) <= tolerance;
}

inline void expectNear(const engine::Vec2& actual, const engine::Vec2& expected, const std::string& what = "") {
    EXPECT_THAT(actual, IsNear(expected, 0.01f)) << what;
}
