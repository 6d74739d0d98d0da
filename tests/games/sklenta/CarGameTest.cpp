#include "engine/scene/Label.h"
#include "pilots/sklenta/Road.h"
#include "sklenta/Mvc.h"
#include "sklenta/model/supervisors/RaceSupervisors.h"
#include "sklenta/model/supervisors/TutorialSupervisors.h"
#include "tests/Game.h"
#include "tests/Near.h"

#include <gmock/gmock.h>

namespace sklenta::model {
namespace {

using engine::Vec2;

TEST(Road, ARightAngleIsRoundedOnBothSidesAndInTheMiddle) {
    Path centre({{-200, 0}, {0, 0}, {0, -200}});
    Path left = centre.offset(-45), right = centre.offset(45);
    left.createBazierTurns(centre, 45, false, 40);
    right.createBazierTurns(centre, 45, true, 40);
    centre.createBazierTurns(left, right, 45, 40);

    const struct {
        const Path& line;
        Vec2 from, to;
        bool inner;
    } cases[] = {{left, {-40, 45}, {45, -40}, false},
                 {right, {-85, -45}, {-45, -85}, true},
                 {centre, {-85, 0}, {0, -85}, false}};
    for (const auto& [line, from, to, inner] : cases) {
        const Turn& turn = line.getTurns().at(0);
        EXPECT_THAT(turn.points.front(), IsNear(from, 0.01f));
        EXPECT_THAT(turn.points.back(), IsNear(to, 4.0f));
        EXPECT_EQ(turn.innerSide, inner);
    }
    const auto pieces = Path::createPolygons(left, right, true);
    ASSERT_EQ(pieces.size(), 3u);
    for (const PathPiece& piece : pieces) EXPECT_EQ(piece.extraPolygons.size(), 2u);
}

TEST(Road, AnEdgeThatGoesBackAlongXIsMadeOfTwoBands) {
    EXPECT_EQ(Path::excrude({{0, 0}, {10, 0}}, {0, -10}), Points({{0, -10}, {10, -10}, {10, 0}, {0, 0}}));
    const Points bend = {{0, 0}, {1, 0}, {1, 5}, {0, 6}};
    EXPECT_EQ(Path::getHorizontalDeflectionIndex(bend), 3u);
    PathPiece piece;
    Path::addTurnExcrusionPolygons(bend, piece, {0, -10});
    EXPECT_EQ(piece.extraPolygons.size(), 2u);
}

TEST(Road, TheRaceIsAlwaysTheSameCourse) {
    const Points course = RandomPathGenerator(400).generate();
    ASSERT_EQ(course.size(), 22u);
    const Points beginning = {{0, 0}, {50, 0}, {119.4f, 69.4f}, {217.6f, -28.9f}, {152.6f, -93.8f}};
    for (std::size_t i = 0; i < beginning.size(); ++i) EXPECT_THAT(course[i], IsNear(beginning[i], 0.1f));
    EXPECT_NEAR(course[7].distance(course[6]), 98.08, 0.01);
}

class CarGame : public GameTest {
protected:
    CarGame() : GameTest("sklenta") {}

    void drive() {
        ASSERT_TRUE(start());
        ASSERT_TRUE(until([] { return Mvc::model() != nullptr; }));
    }
    static Character* car() { return Mvc::model()->getPlayer(); }
    bool reads(const std::string& text, float maxSeconds = 15) {
        return until([&] { return roadSays(text); }, maxSeconds);
    }
    template <class Supervisor>
    bool comesTo() {
        return until([] { return dynamic_cast<Supervisor*>(car()->getLevelSupervisor()) != nullptr; }, 60);
    }
};

TEST_F(CarGame, TheCarStaysOnTheRoadAndRacesLeaveNothingBehindOnScreensOfEveryShape) {
    for (const auto& [width, height] : {std::pair(640, 960), {540, 1170}, {768, 1024}}) {
        settings.width = width;
        settings.height = height;
        drive();
        float farthest = 0;
        run().afterEachFrame([&](double) {
            farthest =
                std::max(farthest, car()->getPosition().distance(car()->getActiveCamera()->getCursor()->getPoint()));
        });
        std::vector<int> colors;
        std::vector<std::size_t> nodes;
        for (int race = 0; race < 4; ++race) {
            ASSERT_TRUE(comesTo<SequenceLevelSupervisor>());
            colors.push_back(car()->getActiveLevel()->getForegroundColor());
            ASSERT_TRUE(comesTo<TapToContinueLevelSupervisor>());
            if (!car()->isBraking()) tap(Vec2(160, 240));  // on the tablet it gets through without braking
            ASSERT_TRUE(comesTo<PrepareAILevelSupervisor>());
            nodes.push_back(Mvc::layer()->getRoadNode()->getChildrenCount());
        }
        run().afterEachFrame({});
        EXPECT_LT(farthest, Level::pathWidth);
        EXPECT_THAT(colors, testing::ElementsAre(0x9BCB44, 0xFBCC3E, 0x9BCB44, 0xFBCC3E));
        EXPECT_LE(nodes[3], nodes[1] + 1);
    }
}

// Each stretch of a wall is a body of its own.
TEST_F(CarGame, ACarThrownRightAtAJointOfTheWallsStaysOnTheRoad) {
    drive();
    ASSERT_TRUE(comesTo<SequenceLevelSupervisor>());
    seconds(2);
    b2World* world = Mvc::model()->getCollisionWorld()->getWorld();
    b2Body* body = car()->getBody();
    int joints = 0;
    for (const b2Body* wall = world->GetBodyList(); wall; wall = wall->GetNext()) {
        const auto* stretch = dynamic_cast<const Polygon*>(engine::physics::owner(wall));
        if (!stretch || !wall->IsEnabled()) continue;
        // Between the faces of the two walls that meet at this one's first point.
        const b2Vec2 joint = wall->GetPosition();
        Vec2 along;
        for (const b2Body* other = world->GetBodyList(); other; other = other->GetNext()) {
            if (other == wall || !other->IsEnabled() || !dynamic_cast<Polygon*>(engine::physics::owner(other)))
                continue;
            const auto* chain = static_cast<const b2ChainShape*>(other->GetFixtureList()->GetShape());  // its back
            if (b2Distance(other->GetWorldPoint(chain->m_vertices[0]), joint) > 0.001f) continue;
            const auto* own = static_cast<const b2ChainShape*>(wall->GetFixtureList()->GetShape());
            along = SCALE.point(chain->m_vertices[0] - chain->m_vertices[1]).normalized() +
                    SCALE.point(own->m_vertices[own->m_count - 2]).normalized();
        }
        if (along == Vec2()) continue;
        ++joints;
        const Vec2 out = along.normalized().perpendicular() * (stretch->getLeftWall() == wall ? 1.0f : -1.0f);
        const b2Vec2 outwards(out.x, out.y);
        body->SetTransform(joint - 0.6f * outwards, 0);
        body->SetLinearVelocity(6 * outwards);
        for (int step = 0; step < 60; ++step) engine::physics::step(world, 1.0f / 120);
        EXPECT_LT(b2Dot(body->GetPosition() - joint, outwards), 0) << "joint " << joints;
    }
    EXPECT_GT(joints, 10);
}

TEST_F(CarGame, ALookAheadLivesUntilItIsCalledOff) {
    drive();
    const auto token = std::make_shared<int>();
    WallRayCastCallback* look = Model::createRayCast([token](b2Body*) {});
    seconds(0.1f);
    ASSERT_EQ(token.use_count(), 2);
    look->getCancellable()->cancel();
    seconds(0.1f);
    EXPECT_EQ(token.use_count(), 1);

    const engine::RefPtr used = Mvc::model()->findWallAheadOfCharacter(
        car(), [](int) {}, 80, 10);
    EXPECT_FALSE(used->getCancellable());
}

TEST_F(CarGame, TheTutorialWaitsForTheBrakeThenLeadsPastTwoCoinsToARace) {
    drive();
    call("tutorial");
    ASSERT_TRUE(reads("Welcome!"));
    seconds(20);
    ASSERT_TRUE(reads("Touch down to apply breaks"));
    call("brake");
    seconds(1);
    tap(Vec2(160, 300));
    EXPECT_FALSE(car()->isBraking());
    ASSERT_TRUE(reads("Great!"));
    ASSERT_TRUE(reads("Let's try a few turns"));

    ASSERT_TRUE(comesTo<InnerTurnHelpSupervisor>());
    const engine::RefPtr<Level> lesson = car()->getActiveLevel();
    ASSERT_TRUE(until([&] { return lesson->getCollectibles().empty(); }, 1)) << "the coin is taken";
    ASSERT_TRUE(comesTo<OuterTurnHelpSupervisor>());
    EXPECT_TRUE(reads("Ready?"));
}

TEST_F(CarGame, ARivalThatFinishesFirstWinsAndFadesAway) {
    drive();
    const engine::RefPtr<Character> rival = Mvc::model()->addRival(300);
    ASSERT_TRUE(reads("You Lose\n:(", 60));
    EXPECT_TRUE(reads("Try again"));
    EXPECT_EQ(rival->getBody(), nullptr);
    EXPECT_EQ(Mvc::controller()->getControllerCharacter(rival), nullptr);
}

TEST_F(CarGame, APauseHoldsTheCarAndGivesItNoPushAfterwards) {
    drive();
    seconds(3);
    call("pause");
    ASSERT_TRUE(untilShown("paused"));
    const Vec2 place = car()->getPosition();
    seconds(10);
    EXPECT_EQ(car()->getPosition(), place);
    tap(Vec2(160, 300));
    ASSERT_TRUE(until([&] { return car()->getPosition() != place; }, 1));
    run().frames(2);
    EXPECT_THAT(car()->getPosition(), IsNear(place, 8.0f));
}

TEST_F(CarGame, ABrokenModelCostsOneLineAndTheRaceGoesOn) {
    provide("3d/car/character1.mesh", "corner 1 2 3\nface 0 1 99\n");
    settings.allowedErrors = {"character1.mesh"};
    drive();
    EXPECT_TRUE(reads("Go!"));
}

}  // namespace
}  // namespace sklenta::model
