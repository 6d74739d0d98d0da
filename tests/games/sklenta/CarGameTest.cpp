/*
 * Checks the geometry of a road by itself, then plays the game through touches, texts on screen
 * and the state of the model. The fixture starts the game and waits until the model exists and
 * nothing covers the road; from there a test calls up a race or the lessons. A Driver takes a rule
 * that says when the finger holds and drives a race by it. Where the player has got to is told by
 * the supervisor in charge, so tests wait for one supervisor after another.
 */
#include "engine/app/Director.h"
#include "pilots/sklenta/Driver.h"
#include "pilots/sklenta/Road.h"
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
    // The middle line comes last because its curve is made from those of both sides, and theirs
    // are made against its corner while that is still sharp.
    centre.createBazierTurns(left, right, 45, 40);

    // The left line runs 45 outside, so its corner is at (45, 45) and its curve starts 85 before
    // that, at -40. The right line's corner is at (-45, -45), and its curve starts 40 before that,
    // at -85.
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
    // The shifted points come first and the original ones follow backwards, so the outline closes
    // without crossing itself.
    EXPECT_EQ(Path::excrude({{0, 0}, {10, 0}}, {0, -10}), Points({{0, -10}, {10, -10}, {10, 0}, {0, 0}}));
    const Points bend = {{0, 0}, {1, 0}, {1, 5}, {0, 6}};
    // The index is that of the first point whose x is smaller than the one before: x goes 0, 1, 1,
    // 0, so it is 3. An equal x doesn't count as going back.
    EXPECT_EQ(Path::getHorizontalDeflectionIndex(bend), 3u);
    PathPiece piece;
    Path::addTurnExcrusionPolygons(bend, piece, {0, -10});
    EXPECT_EQ(piece.extraPolygons.size(), 2u);
}

TEST(Road, TheRaceIsAlwaysTheSameCourse) {
    const Points course = RandomPathGenerator(400).generate();
    ASSERT_EQ(course.size(), 22u);
    // The course is pinned down by its number of points, its first five points and the length of
    // one later leg.
    const Points beginning = {{0, 0}, {50, 0}, {119.4f, 69.4f}, {217.6f, -28.9f}, {152.6f, -93.8f}};
    for (std::size_t i = 0; i < beginning.size(); ++i) EXPECT_THAT(course[i], IsNear(beginning[i], 0.1f));
    EXPECT_NEAR(course[7].distance(course[6]), 98.08, 0.01);
}

class CarGame : public GameTest {
protected:
    CarGame() : GameTest("sklenta") {}

    void open() {
        // A failed ASSERT returns from the function it stands in and not from the test that called
        // it, which is also why these helpers return void.
        ASSERT_TRUE(start());
        ASSERT_TRUE(until([] { return Mvc::model() != nullptr; }));
        ASSERT_TRUE(untilUncovered());
    }
    void drive(int race = 1) {
        open();
        ASSERT_TRUE(untilGone("loading"));
        ASSERT_TRUE(call("race", std::to_string(race)));
    }
    // The model is asked anew at each call, because a test may open the game more than once and an
    // old pointer would belong to the earlier run.
    static Tour& tour() { return Mvc::model()->getTour(); }
    static Character* car() { return Mvc::model()->getPlayer(); }
    bool reads(const std::string& text, float maxSeconds = 15) {
        return until([&] { return roadSays(text); }, maxSeconds);
    }
    template <class Supervisor>
    bool comesTo() {
        return until([] { return Driver::isOn<Supervisor>(); }, 60);
    }

    // As a person does, who sees it before he moves.
    static std::function<bool()> followsTheHand(std::size_t framesLate) {
        return [framesLate, seen = std::vector<bool>()]() mutable {
            // One entry is added per call, so this has to be asked once a frame. With 15 frames of
            // delay the first 15 answers are false and the 16th is what was seen in the first.
            // Each function made here keeps its own history.
            seen.push_back(car()->getLevelSupervisor()->getHint() == Hint::Hold);
            return seen.size() > framesLate && seen[seen.size() - 1 - framesLate];
        };
    }

    // Each time the vans stand a little elsewhere at the start.
    int winsOfThree(int race, const std::function<bool()>& holds) {
        int wins = 0;
        for (int attempt = 0; attempt < 3; ++attempt) {
            call("race", std::to_string(race));
            EXPECT_TRUE(Driver(*this).race(holds));
            // A win raises the number of the race and a loss leaves it, so the comparison adds 1
            // or 0. The call above puts the number back before each attempt.
            wins += tour().getRace() > race;
        }
        return wins;
    }
};

TEST_F(CarGame, TheCarStaysOnTheRoadAndRacesLeaveNothingBehindOnScreensOfEveryShape) {
    for (const auto& [width, height] : {std::pair(640, 960), {540, 1170}, {768, 1024}}) {
        settings.width = width;
        settings.height = height;
        drive();
        float farthest = 0;
        // Measures after each frame how far the car is from the point on the road that its camera
        // has reached, and keeps the largest distance.
        run().afterEachFrame([&](double) {
            farthest =
                std::max(farthest, car()->getPosition().distance(car()->getActiveCamera()->getCursor()->getPoint()));
        });
        std::vector<int> colors;
        std::vector<std::size_t> nodes;
        for (int race = 0; race < 4; ++race) {
            nodes.push_back(Mvc::layer()->getRoadNode()->getChildrenCount());
            ASSERT_TRUE(comesTo<SequenceLevelSupervisor>());
            colors.push_back(car()->getActiveLevel()->getForegroundColor());
            Driver driver(*this);
            ASSERT_TRUE(driver.race(Driver::inSharpBends));
            // The number goes back to 1 after each race, yet the colours asked for below still
            // alternate, so they don't hang on this number.
            tour().setRace(1);  // no vans that win
            ASSERT_TRUE(driver.goOn());
        }
        // The callback holds a reference to a local of this loop, so it must be taken away before
        // that local is gone.
        run().afterEachFrame({});
        EXPECT_LT(farthest, Level::pathWidth);
        // Without this, four equal colours would pass the next check.
        EXPECT_NE(colors[0], colors[1]);
        EXPECT_THAT(colors, testing::ElementsAre(colors[0], colors[1], colors[0], colors[1]));
        // The fourth count is held against the second, when one race already lies behind. Roads
        // that were never removed would make it grow with each race.
        EXPECT_LE(nodes[3], nodes[1] + 1);
    }
}

// The first race is everybody's; the third needs a finger that knows when.
TEST_F(CarGame, WhoHoldsInTheSharpBendsWinsWhereWhoAlwaysHoldsLoses) {
    drive();
    EXPECT_EQ(winsOfThree(1, Driver::never), 3);
    EXPECT_EQ(winsOfThree(1, Driver::always), 3);
    // Two wins of three are enough here, since the vans' places at the start can cost an attempt.
    EXPECT_GE(winsOfThree(2, Driver::inSharpBends), 2);
    EXPECT_GE(winsOfThree(3, Driver::inSharpBends), 2);
    EXPECT_LE(winsOfThree(3, Driver::always), 1);
}

TEST_F(CarGame, WhoFollowsTheHandTakesNearlyAllCoinsAndNeedsItNoLonger) {
    drive();
    EXPECT_TRUE(Driver(*this).race(Driver::never));
    EXPECT_TRUE(tour().needsHints());
    const int coins = tour().getScore();
    call("race", "1");
    EXPECT_TRUE(Driver(*this).race(followsTheHand(15)));
    // The score runs on from the race before, so the coins of this race are the difference.
    EXPECT_GE(tour().getScore() - coins, 24) << "of 28";
    EXPECT_FALSE(tour().needsHints());
}

TEST_F(CarGame, WhoFollowsTheHandThroughTheLessonsTakesBothCoins) {
    open();
    for (const std::size_t late : {10u, 16u, 22u}) {  // frames
        const int earlier = tour().getScore();
        call("lessons");
        Driver driver(*this);
        // This is asked again and again by until(): each time it moves the finger as the hand
        // demands and then tells whether the lessons are over. The history of hints starts afresh
        // for each delay.
        const auto learnOn = [&, holds = followsTheHand(late)] {
            driver.setFinger(holds());
            return Driver::isOn<PrepareAILevelSupervisor>();
        };
        ASSERT_TRUE(until(learnOn, 60));
        EXPECT_EQ(tour().getScore(), earlier + 2) << late << " frames late";
    }
}

TEST_F(CarGame, AFingerBrakesWhereverItIsUntilTheLastOneLifts) {
    drive();
    run().press(middle(), 1);
    run().frame();
    EXPECT_TRUE(car()->isBraking());
    run().press(Vec2(5, 5), 2);
    run().frame();
    // The second finger is still down, so the brake must hold. Ending it at the first release of
    // whichever finger would fail here.
    run().release(1);
    run().frame();
    EXPECT_TRUE(car()->isBraking());

    run().release(2);
    run().frame();
    EXPECT_FALSE(car()->isBraking());
}

TEST_F(CarGame, AMarkOfHeldBrakesTakesTheColourOfEachRoad) {
    const auto isOnScreen = [this](int color) {
        const engine::Image screen = run().picture();
        for (std::size_t i = 0; i < screen.pixels.size(); i += 4)
            if ((screen.pixels[i] << 16 | screen.pixels[i + 1] << 8 | screen.pixels[i + 2]) == color) return true;
        return false;
    };
    open();
    ASSERT_TRUE(untilGone("loading"));
    // The mark is darker than the road by 0x14, or 20, in each channel. Subtracting all three at
    // once works as long as no channel is below 20, or it would borrow from its neighbour.
    const int before = car()->getActiveLevel()->getForegroundColor() - 0x141414;
    // The finger isn't lifted again in this test, so the brakes leave marks on the first road and
    // on the next.
    run().press(middle());
    seconds(2);
    EXPECT_TRUE(isOnScreen(before));
    ASSERT_TRUE(comesTo<SequenceLevelSupervisor>());
    const int after = car()->getActiveLevel()->getForegroundColor() - 0x141414;
    ASSERT_NE(after, before);
    // Gives the marks on the old road time to leave the screen, as the last check wants none of
    // their colour.
    seconds(5);
    EXPECT_TRUE(isOnScreen(after));
    EXPECT_FALSE(isOnScreen(before));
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
            // Looks for the wall that ends where this one begins. Its vertex 0, turned into world
            // coordinates, has to lie within a thousandth of the joint.
            if (b2Distance(other->GetWorldPoint(chain->m_vertices[0]), joint) > 0.001f) continue;
            const auto* own = static_cast<const b2ChainShape*>(wall->GetFixtureList()->GetShape());
            // Adds the direction in which the other wall arrives and the one in which this wall
            // leaves, both of length one. The sum points along the road halfway between them.
            along = SCALE.point(chain->m_vertices[0] - chain->m_vertices[1]).normalized() +
                    SCALE.point(own->m_vertices[own->m_count - 2]).normalized();
        }
        // Nothing ends at the start of this wall, so it has no joint to try.
        if (along == Vec2()) continue;
        ++joints;
        // Points away from the road, which is to one side of the driving direction for a left wall
        // and to the other for a right one.
        const Vec2 out = along.normalized().perpendicular() * (stretch->getLeftWall() == wall ? 1.0f : -1.0f);
        const b2Vec2 outwards(out.x, out.y);
        // The body starts 0.6 inside the joint and flies at 6. Sixty steps of 1/120 make half a
        // second, enough for a way of 3, five times the distance to the wall.
        body->SetTransform(joint - 0.6f * outwards, 0);
        body->SetLinearVelocity(6 * outwards);
        for (int step = 0; step < 60; ++step) engine::physics::step(world, 1.0f / 120);
        // A negative product means that the body is still on the road's side of the joint.
        EXPECT_LT(b2Dot(body->GetPosition() - joint, outwards), 0) << "joint " << joints;
    }
    // If no joint were found, the loop above would check nothing and still pass.
    EXPECT_GT(joints, 10);
}

TEST_F(CarGame, ALookAheadLivesUntilItIsCalledOff) {
    drive();
    const auto token = std::make_shared<int>();
    WallRayCastCallback* look = Model::createRayCast([token](b2Body*) {});
    seconds(0.1f);
    // One reference is the test's and the other is in the callback, so 2 shows that the look-ahead
    // still lives. Back at 1, the callback has been destroyed.
    ASSERT_EQ(token.use_count(), 2);
    look->getCancellable()->cancel();
    seconds(0.1f);
    EXPECT_EQ(token.use_count(), 1);

    const engine::RefPtr used = Mvc::model()->findWallAheadOfCharacter(
        car(), [](int) {}, 80, 10);
    EXPECT_FALSE(used->getCancellable());
}

TEST_F(CarGame, TheLessonsWaitForTheBrakeThenLeadPastTwoCoinsToARace) {
    open();
    ASSERT_TRUE(call("lessons"));
    ASSERT_TRUE(reads("Welcome!"));
    // Nothing is touched for 20 seconds, and the lesson must still be asking for the brake after
    // that.
    seconds(20);
    ASSERT_TRUE(reads("Touch down to apply breaks"));
    ASSERT_TRUE(untilShown("finger"));
    run().press(middle());
    seconds(1);
    run().release();
    ASSERT_TRUE(reads("Great!"));
    ASSERT_TRUE(untilGone("finger"));
    ASSERT_TRUE(reads("Let's try a few turns"));

    ASSERT_TRUE(comesTo<InnerTurnHelpSupervisor>());
    EXPECT_TRUE(until([] { return tour().getScore() == 1; }, 1)) << "the coin is taken";
    ASSERT_TRUE(comesTo<OuterTurnHelpSupervisor>());
    ASSERT_TRUE(comesTo<PrepareAILevelSupervisor>());
    EXPECT_TRUE(reads("Ready?"));
    EXPECT_FALSE(find("finger"));
}

TEST_F(CarGame, WhoKeepsTheFingerDownAfterAWinDrivesOnIntoTheNextRace) {
    drive();
    // The finger stays down from here to the end, so the screen that waits for a tap has to accept
    // one that is already held.
    run().press(middle());
    ASSERT_TRUE(reads("You Win\n:)", 60));
    ASSERT_TRUE(comesTo<TapToContinueLevelSupervisor>());
    ASSERT_TRUE(comesTo<PrepareAILevelSupervisor>());
    EXPECT_EQ(tour().getRace(), 2);
    ASSERT_TRUE(comesTo<SequenceLevelSupervisor>());
    seconds(1);
    const auto isVan = [](const b2Body* body) {
        const auto* other = dynamic_cast<const Character*>(engine::physics::owner(body));
        return other && other != car();
    };
    int vans = 0;
    // Walks the list of physics bodies and counts the characters that aren't the player's.
    const b2Body* body = Mvc::model()->getCollisionWorld()->getWorld()->GetBodyList();
    for (; body; body = body->GetNext()) vans += isVan(body);
    EXPECT_EQ(vans, 2);
}

TEST_F(CarGame, AVanThatIsFirstEndsTheRunWhichBeginsAgainInTheSameRace) {
    drive(8);
    ASSERT_TRUE(Driver(*this).race(Driver::never));
    const int score = tour().getScore();
    // With a score of 0 the check further down, that a new run starts at 0, would prove nothing.
    ASSERT_GT(score, 0);
    EXPECT_TRUE(reads("You Lose\n:("));
    EXPECT_TRUE(reads("Try again"));
    ASSERT_TRUE(untilShown("gameOver"));
    seconds(1.5f);
    EXPECT_EQ(textOf("score"), std::to_string(score));
    EXPECT_EQ(textOf("best"), std::to_string(score));
    back();
    ASSERT_TRUE(untilGone("gameOver"));
    EXPECT_TRUE(Driver::isOn<PrepareAILevelSupervisor>());
    EXPECT_EQ(tour().getRace(), 8);
    EXPECT_EQ(tour().getScore(), 0);
    const Vec2 place = car()->getPosition();
    seconds(0.5f);
    // The car has moved within half a second, so the new run is under way and not stuck behind the
    // closed screen.
    EXPECT_NE(car()->getPosition(), place);
    // The new run takes the score back to 0 but must leave the best one alone.
    EXPECT_EQ(tour().getBest(), score);
}

TEST_F(CarGame, ScoreAndBestStayTwoNumbersOnATallPhone) {
    settings.width = 1080;
    settings.height = 2340;
    drive();
    // No race needs to be lost for this: coins are added straight to the score, and the layer is
    // put on the scene by hand. Score and best then have four digits each.
    for (int coin = 0; coin < 1888; ++coin) tour().takeCoin();
    engine::Director::get().getRunningScene()->addChild(Mvc::controller()->createGameOverLayer(), 2);
    ASSERT_TRUE(untilShown("gameOver"));
    seconds(1.5f);
    EXPECT_EQ(textOf("best"), "1888");
    EXPECT_LT(find("score")->getBoundingBox().getMaxX() + 3, find("best")->getBoundingBox().getMinX());
}

TEST_F(CarGame, ACoinThatFadesCutsNoHoleIntoACar) {
    drive();
    // The cars have to stand still, so that the two pictures differ by the coin and nothing else.
    Mvc::model()->setGamePaused(true);
    seconds(0.5f);
    const engine::Image bare = run().picture();
    engine::Node* coin = Mvc::layer()->createCollectibleNode();
    coin->setPosition(car()->getPosition());
    coin->setOpacity(3);  // all but gone
    run().frame();
    const engine::Image covered = run().picture();
    int most = 0;
    // The picture is 640 wide with four bytes a pixel, so this covers x from 300 to 339 and y from
    // 460 to 499. An opacity of 3 out of 255 can shift a channel by about 3, well under the limit
    // of 12.
    for (int y = 460; y < 500; ++y)  // the car, in the middle
        for (int i = 4 * (640 * y + 300); i < 4 * (640 * y + 340); ++i)
            most = std::max(most, std::abs(int(bare.pixels[i]) - int(covered.pixels[i])));
    EXPECT_LT(most, 12);
}

TEST_F(CarGame, APauseHoldsTheCarsUntilATouchThatDoesNothingElse) {
    drive();
    seconds(3);
    back();
    ASSERT_TRUE(untilShown("paused"));
    const Vec2 place = car()->getPosition();
    seconds(10);
    EXPECT_EQ(car()->getPosition(), place);
    run().press(middle());
    // Stops at the first frame in which the car moves, so that two frames later it can't be far
    // from where it stood.
    ASSERT_TRUE(until([&] { return car()->getPosition() != place; }, 1));
    run().frames(2);
    EXPECT_THAT(car()->getPosition(), IsNear(place, 8.0f));
    // The finger is still down, but the touch that ended the pause must not count as braking.
    EXPECT_FALSE(car()->isBraking());
}

TEST_F(CarGame, TheArrowsOfAPauseLeadToEachRaceThatHasBeenReached) {
    drive();
    ASSERT_TRUE(Driver(*this).race(Driver::inSharpBends));
    ASSERT_EQ(tour().getRace(), 2);
    ASSERT_GT(tour().getScore(), 0);
    const auto pause = [&](const char* arrow, int taps) {
        back();
        ASSERT_TRUE(untilShown("paused"));
        // The arrows are tapped once the screen has finished arriving.
        ASSERT_TRUE(untilGone("arriving"));
        for (int i = 0; i < taps; ++i) ASSERT_TRUE(tap(arrow));
    };
    pause("advance", 1);  // leads nowhere
    EXPECT_EQ(textOf("level"), "Level 2");
    ASSERT_TRUE(tap("undo"));
    EXPECT_EQ(textOf("level"), "Level 1");
    // The arrows change the level on show; the race itself changes when the pause is left.
    EXPECT_EQ(tour().getRace(), 2);
    tap(middle());
    ASSERT_TRUE(untilGone("paused"));
    EXPECT_EQ(tour().getRace(), 1);
    EXPECT_EQ(tour().getScore(), 0);

    // Whoever comes back to his own race drives on where he was.
    ASSERT_TRUE(comesTo<SequenceLevelSupervisor>());
    // Race 1 is now the current one and 2 has been reached, so the arrow leads to 2 and undo leads
    // back. Leaving then must not start the race again, or the countdown's supervisor would be in
    // charge.
    pause("advance", 1);
    ASSERT_TRUE(tap("undo"));
    back();
    ASSERT_TRUE(untilGone("paused"));
    EXPECT_TRUE(Driver::isOn<SequenceLevelSupervisor>());
}

TEST_F(CarGame, ItOpensAtTheCountdownWithAMessageThatSoonGoes) {
    open();
    EXPECT_TRUE(Driver::isOn<PrepareAILevelSupervisor>());
    EXPECT_TRUE(untilShown("loading"));
    EXPECT_TRUE(untilGone("loading"));

    open();
    ASSERT_TRUE(untilShown("loading"));
    seconds(0.5f);
    back();
    EXPECT_TRUE(untilGone("loading", 0.5f)) << "at once when a pause covers it";
}

TEST_F(CarGame, ABrokenModelCostsOneLineAndTheRaceGoesOn) {
    // The text defines a single corner while its face asks for number 99. File and allowed error
    // are both set before the game starts.
    provide("3d/car/character1.mesh", "corner 1 2 3\nface 0 1 99\n");
    settings.allowedErrors = {"character1.mesh"};
    drive();
    EXPECT_TRUE(reads("Go!"));
}

}  // namespace
}  // namespace sklenta::model
