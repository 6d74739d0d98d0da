/*
 * Follows an endless path that is built from pieces ahead of a traveller and dropped behind.
 * Listeners hear of new pieces, objects on a point hear when it is dropped, and generators decide
 * where along the way things are placed. The last test lets the path follow a node by itself
 * through update().
 */
#include "engine/base/AutoreleasePool.h"
#include "muvex/model/path/Path.h"
#include "muvex/model/path/PathGenerators.h"
#include "muvex/model/path/PathPointObject.h"
#include "tests/Stage.h"

#include <gmock/gmock.h>

using namespace muvex;
using engine::Vec2;
using testing::ElementsAre;

namespace {

struct PathTest : testing::Test {
    ~PathTest() override { engine::AutoreleasePool::drain(); }

    // A fixed seed makes the path the same in each run.
    const AtomicRef<Path*> path = autoreleased(new Path(random::Generator::create(1)));
};

}  // namespace

TEST_F(PathTest, RunsDownAheadOfTheTravellerAndIsReportedPieceByPiece) {
    float reported = 0;
    std::vector<int> points;
    // Registered before init, because init already reports the first pieces.
    path->addDistanceListener([&](float length, Vec2&, Vec2& normal, PathPoint* point) {
        reported += length;
        EXPECT_NEAR(normal.distance({1, 0}), 0, 0.01f) << "to the left of the way";
        if (points.empty() || points.back() != point->getSequence()) points.push_back(point->getSequence());
    });
    path->init(nullptr, 300, 50);
    // Nine pieces of 50 make the 450 reported. The traveller starts at the end of the fifth, at y
    // = -250, with four points ahead.
    EXPECT_THAT(points, ElementsAre(1, 2, 3, 4, 5, 6, 7, 8, 9));
    EXPECT_NEAR(reported, 450, 0.1f);
    EXPECT_EQ(path->getCurrentPathPoint()->getSequence(), 5);
    const Vec2 start = path->getCurrentPoint();
    EXPECT_NEAR(start.distance({0, -250}), 0, 0.01f);

    path->advanceBy(1);
    EXPECT_NEAR(path->getCurrentPoint().y, -251, 0.01f);
    // -250 - 1 - 49 = -300 falls exactly on the seam of two pieces, where the direction must still
    // be found.
    path->advanceBy(49);  // to the very end of the piece
    EXPECT_NEAR(path->getCurrentNormal().distance({0, -1}), 0, 0.01f);
    path->advanceBy(1000);
    EXPECT_NEAR(path->getCurrentPoint().y, -1300, 0.1f);
    // Counted from the start point: 1 + 49 + 1000.
    EXPECT_NEAR(path->getCurrentGameplayDistance(), 1050, 0.1f);
    EXPECT_EQ(points.back(), path->getCurrentPathPoint()->getSequence() + 4);

    const int sequence = path->getCurrentPathPoint()->getSequence();
    EXPECT_EQ(path->advanceToPoint(sequence), 0);
    // A point already passed gives -1, the current one 0, and a later one the distance covered to
    // reach it.
    EXPECT_EQ(path->advanceToPoint(sequence - 1), -1);
    EXPECT_GT(path->advanceToPoint(sequence + 2), 50);
    EXPECT_EQ(path->getCurrentPathPoint()->getSequence(), sequence + 2);
}

TEST_F(PathTest, WhatStandsOnAPointIsToldWhenThePathDropsIt) {
    path->init(nullptr, 300, 50);
    PathPoint* point = path->getCurrentPathPoint();
    std::vector<std::string> dropped;
    std::vector<AtomicRef<PathPointObject*>> objects;
    for (const char* name : {"tree", "bird", "stone"}) {
        objects.emplace_back(PathPointObject::create(nullptr, [&dropped, name] { dropped.push_back(name); }));
        point->addObject(objects.back().get());
    }
    // The bird is taken off without being told, now or when the point is dropped.
    point->removeObject(objects[1].get(), false);
    path->advanceBy(300);
    EXPECT_TRUE(dropped.empty()) << "still behind the traveller";
    // 350 in all: more than the 300 given to init, by one piece of 50.
    path->advanceBy(50);
    EXPECT_THAT(dropped, ElementsAre("tree", "stone"));
}

TEST_F(PathTest, ThingsAreSpreadAlongTheWay) {
    const AtomicRef<PathConstantGenerator*> lamps = autoreleased(new PathConstantGenerator);
    lamps->setParameters(10);
    std::vector<bool> placed;
    for (int i = 1; i <= 6; ++i) placed.push_back(lamps->advance(4, {static_cast<float>(4 * i), 0}, {0, 1}));
    // The steps end at 4, 8, 12, 16, 20 and 24. A lamp comes with the first step past 10 and the
    // first past 20, so at 12 and 24.
    EXPECT_THAT(placed, ElementsAre(false, false, true, false, false, true));

    struct Planet : PathCircleObject {
        float getRadius() override { return radius; }
        Vec2 getPosition() override { return position; }
        float radius;
        Vec2 position;
    };
    // Sized at once, since the generator is handed pointers to the elements and the vector must
    // not move them.
    std::vector<Planet> planets(30);
    const AtomicRef<PathCircleObjectGenerator*> generator = autoreleased(new PathCircleObjectGenerator(path));
    generator->setParameters({15, 40}, {20, 60}, {-50, 50});
    size_t count = 0;
    for (float way = 0; count < planets.size(); way += 2) {
        // Ends the test if the generator stops placing planets, instead of looping for good.
        ASSERT_LT(way, 10000);
        if (!generator->advance(2, {0, -way}, {1, 0})) continue;
        Planet& planet = planets[count++];
        planet.radius = generator->lastRadius;
        planet.position = generator->lastPosition;
        for (size_t i = 0; i + 1 < count; ++i) {
            // Circles may touch but not overlap; each new one is compared with those placed before
            // it.
            EXPECT_GE(planets[i].position.distance(planet.position), planets[i].radius + planet.radius);
        }
        // Tells the generator about the planet, so that later ones can keep clear of it.
        generator->addObject(&planet);
    }
}

class FollowedPathTest : public Stage {};

TEST_F(FollowedPathTest, KeepsUpWithItsNode) {
    const AtomicRef<Path*> path = autoreleased(new Path(nullptr));
    auto* bird = engine::Node::create();
    path->init(bird, 300, 50);
    for (const float y : {-300.0f, -301.0f, -2000.0f}) {
        bird->setPosition({30, y});
        path->update(1.0f / 60);
        // A single update has to catch up, even with the jump from -301 to -2000: the path then
        // stands below the bird by 5 units at most.
        EXPECT_LT(path->getCurrentPoint().y, y);
        EXPECT_GE(path->getCurrentPoint().y, y - 5);
    }
    path->onDraw({}, 0);
}
