/*
 * Moves a position along a line of points, by distances, by ratio and by projecting points beside
 * it, and compares the place reached with numbers worked out by hand. The lines run along the
 * axes, so that lengths can be added up in the head.
 */
#include "common/path/PathPositionIterator.h"

#include <gtest/gtest.h>

using common::PathPositionIterator;
using engine::Vec2;

TEST(PathPositionTest, ItWalksRoundCornersAndStopsAtTheEnds) {
    PathPositionIterator place({{0, 0}, {10, 0}, {10, 10}});
    const struct {
        float by;
        Vec2 point, normal;
        float distance;
    } steps[] = {
        {15, {10, 5}, {0, 1}, 15},  {-7, {8, 0}, {1, 0}, 8},   {2, {10, 0}, {1, 0}, 10},
        {99, {10, 10}, {0, 1}, 20}, {-1, {10, 9}, {0, 1}, 19}, {-99, {0, 0}, {1, 0}, 0},
    };
    for (const auto& step : steps) {
        // Both calls are made for each step, so a negative amount must not move the place: 15 goes
        // forward to 15, then -7 goes back to 8. At 10, exactly on the corner, the normal is still
        // that of the first stretch.
        place.advanceForward(step.by);
        place.advanceBackward(-step.by);
        EXPECT_EQ(std::tuple(place.getPoint(), place.getNormal(), place.getDistance()),
                  std::tuple(step.point, step.normal, step.distance))
            << step.by;
        EXPECT_EQ(place.isAtEnd(), step.distance == 20);
        EXPECT_EQ(place.isAtStart(), step.distance == 0);
    }
    // 0.75 of the length 20 is 15, which is (10, 5). The clone must stay there when the original
    // goes to the front.
    place.setRatio(0.75f);
    const PathPositionIterator* clone = place.createClone();
    place.setFront();
    EXPECT_EQ(clone->getPoint(), Vec2(10, 5));
    EXPECT_EQ(clone->getPathProgress(), 0.75f);
}

TEST(PathPositionTest, ItFollowsWhatMovesBesideTheLine) {
    PathPositionIterator place({{0, 0}, {10, 0}, {10, 0}, {10, 10}});  // with a point given twice
    const std::pair<Vec2, Vec2> steps[] = {
        {{4, 3}, {4, 0}},  {{2, -1}, {2, 0}}, {{12, 6}, {10, 6}}, {{9, 30}, {10, 10}},
        {{9, 7}, {10, 7}}, {{7, -2}, {7, 0}}, {{-5, 1}, {0, 0}},
    };
    for (const auto& [position, point] : steps) {
        place.project(position);
        EXPECT_EQ(place.getPoint(), point) << position.x << ", " << position.y;
        // The line goes right and then up, so the distance walked is x + y.
        EXPECT_EQ(place.measureDistance(), point.x + point.y);
    }
    place.advanceForward(5);
    place.projectForward({1, 0});
    place.projectBackward({9, 0});
    EXPECT_EQ(place.getPoint(), Vec2(5, 0)) << "neither goes against its direction";
}

TEST(PathPositionTest, ItDoesNotJumpToAFarPartOfTheLine) {
    std::vector<Vec2> road;
    for (float x = 0; x <= 1000; x += 2) road.emplace_back(x, 0);
    PathPositionIterator place(road);
    // From 0 a jump to 299 is followed but one to 401 is not; from 501 the place stays for 101,
    // 400 away, and follows to 251, 250 away.
    for (const auto& [to, reached] : {std::pair(401, 0), {299, 299}, {501, 501}, {101, 501}, {251, 251}}) {
        place.project(Vec2(to, 5));
        EXPECT_EQ(place.getPoint().x, reached) << to;
    }
}
