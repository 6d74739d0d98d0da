/*
 * Traces the outlines of painted figures and compares corners, distances and area with what
 * geometry demands. Figures are painted in pixels with y upwards, while outlines come in units of
 * two pixels.
 */
#include "engine/render/OutlineTracer.h"

#include "tests/ErrorLines.h"
#include "tests/Paint.h"

#include <gmock/gmock.h>

#include <numbers>

using namespace engine;
using testing::UnorderedElementsAre;

namespace {

Image figure(int width, int height, const std::function<bool(Vec2)>& covers) {
    return paint(width, height, [&](Vec2 at) { return ColorRgbaF(1, 1, 1, covers(at) ? 1 : 0); });
}

}  // namespace

TEST(OutlineTracerTest, StraightSidesNeedOnlyTheirCorners) {
    // An L that touches the picture's edges.
    const Image image = figure(40, 20, [](Vec2 at) { return at.x < 10 || at.y < 6; });
    const auto ring = OutlineTracer::trace(image, 0.3f);
    EXPECT_EQ(ring.size(), 6u);
    // The picture of 40 by 20 pixels becomes 20 by 10 units. The sixth corner, the inner one, is
    // only counted.
    EXPECT_THAT(ring, testing::IsSupersetOf({Vec2(0, 0), Vec2(20, 0), Vec2(20, 3), Vec2(5, 10), Vec2(0, 10)}));
}

TEST(OutlineTracerTest, TheLargestFigureIsFollowedSmoothlyAndCounterClockwise) {
    const Image image = figure(120, 120, [](Vec2 at) {
        const float distance = at.distance({70, 64});
        return (distance < 40 && distance > 20) || at.distance({8, 8}) < 5;  // a ring, and a crumb before it
    });
    const auto ring = OutlineTracer::trace(image, 0.05f);
    float area = 0;
    for (std::size_t i = 0; i < ring.size(); ++i) {
        // The ring's outer radius of 40 pixels is 20 units; points on its hole or on the crumb
        // would fail.
        EXPECT_NEAR(ring[i].distance({35, 32}), 20, 0.12f);
        // Adds up signed triangles from the origin; the sum is positive only for a
        // counterclockwise ring.
        area += ring[i].cross(ring[(i + 1) % ring.size()]) / 2;
    }
    EXPECT_NEAR(area, std::numbers::pi * 20 * 20, 10);
    EXPECT_LT(ring.size(), 130u);
}

TEST(OutlineTracerTest, AFrameOfASheetIsTracedFromItsOwnCorner) {
    const Image sheet =
        figure(40, 40, [](Vec2 at) { return at.x < 20 || (at.x > 24 && at.x < 36 && at.y > 22 && at.y < 30); });
    // The frame counts from the top, so it covers pixels 20 to 40 both ways. The figure's left
    // side at 24 becomes (24 - 20) / 2 = 2.
    EXPECT_THAT(OutlineTracer::trace(sheet, 0.05f, Rect(10, 0, 10, 10)),
                UnorderedElementsAre(Vec2(2, 1), Vec2(8, 1), Vec2(8, 5), Vec2(2, 5)));
    // An empty frame, one outside the sheet, and one of negative width.
    for (const Rect& nothing : {Rect(10, 10, 10, 10), Rect(50, -9, 10, 5), Rect(5, 5, -3, 2)})
        EXPECT_TRUE(OutlineTracer::trace(sheet, 0.05f, nothing).empty());

    ErrorLines errors;
    EXPECT_TRUE(OutlineTracer::trace("no such picture.png", 0.05f).empty());
    EXPECT_EQ(errors.count(), 1u);
}
