/*
 * Races on small levels written by the tests themselves and compares what the physics, the labels
 * and the camera do with numbers that follow from the level's geometry. raceOn writes the level
 * and the racers' configuration and then enters the race through the menu, so both texts must be
 * complete before it is called. After that a test places the racer by hand, presses the screen or
 * calls a part such as the guide, the gravity or the ground monitor directly, and reads the result
 * back from the body. The two tests without a plank run the race that the menu starts by itself.
 */
#include "dreskel/model/gravity/DRKCollisionWorld.h"
#include "dreskel/model/gravity/GameLevelGravityManager.h"
#include "dreskel/model/guides/FingerGuideAction.h"
#include "dreskel/model/powerups/PowerupCrate.h"
#include "dreskel/view/DRKGameplayScene.h"
#include "dreskel/view/DRKGameplayView.h"
#include "engine/base/Complaints.h"
#include "engine/base/Log.h"
#include "muvex/model/collision/PhysicsUnits.h"
#include "muvex/utils/VisibleRect.h"
#include "tests/ErrorLines.h"
#include "tests/games/dreskel/IslandRace.h"

#include <gmock/gmock.h>

namespace dreskel {

namespace {

using engine::Vec2;
using testing::ElementsAre;
using testing::HasSubstr;

// A flat plank from x = 0 to 2000, with its rod from 100 to 1900.
const std::string TILES = "island -idx 0 -pos 0 0 -tiles 10 0 0 0 0 0 0 2988 0 0 0 ";
// Four corners follow the count: (0, 100), (2000, 100), (2000, -100) and (0, -100). The upper side
// thus lies at y = 100 and the lower one at y = -100, and a resting racer's centre is its size
// away from them.
const std::string PLANK = TILES + "-chain 4 0 100 2000 100 2000 -100 0 -100\n";
const std::string ROD = "gravity_rod -chain 2 1900 0 100 0\n";
const std::string PLAYER = "player -pos 300 113\n";

class OnAPlank : public IslandRace {
protected:
    // Both files are written on each call, so a configuration from an earlier call in the same
    // test does not linger when racers is left out.
    void raceOn(const std::string& level, const std::string& racers = "") {
        write("level999.txt", level);
        write("playerConfig.txt", racers);
        beginRace();
    }
    // The velocity is set along with the place, since the body would otherwise carry its old speed
    // on; two frames then let the game notice the new position.
    void putAt(const Vec2& position, const b2Vec2& velocity = {0, 0}) {
        racer()->setBodyPosition(position);
        racer()->getBody()->SetLinearVelocity(velocity);
        run().frames(2);
    }
    static b2Vec2 velocity() { return racer()->getBody()->GetLinearVelocity(); }
    static muvex::WorldViewLayer* world() { return session()->getView()->getWorldLayer(); }
};

// No finger touches the screen here. The four progress bars stand for four racers, so place 4 is
// the last one, and the race ends although the player has not completed a lap.
TEST_F(IslandRace, RivalsFinishUnaidedAndAPlayerWhoNeverTouchesComesLast) {
    beginRace();
    EXPECT_EQ(textOf("laps"), "1/10");
    EXPECT_EQ(countOf("progress"), 4);
    EXPECT_EQ(countOf("finger"), 1);

    ASSERT_TRUE(until([] { return controller()->isGamePaused(); }, 300));
    EXPECT_EQ(racer()->getCurrentLapNumber(), 0);
    EXPECT_EQ(textOf("gameOver/place"), "4");
    seconds(3);
    EXPECT_EQ(textOf("score"), "100");
}

TEST_F(IslandRace, NeverLettingGoGetsRoundButDoesNotWin) {
    beginRace();
    run().press({240, 160});
    ASSERT_TRUE(until([] { return controller()->isGamePaused(); }, 300));
    EXPECT_EQ(racer()->getCurrentLapNumber(), 10);
    EXPECT_EQ(textOf("laps"), "10/10");
    EXPECT_THAT(textOf("gameOver/place"), testing::AnyOf("2", "3"));
}

// Coming from above round the right turn to below adds 1 to the counter, and from below round the
// left turn to above adds another; going the other way takes 1 off, and coming out on the side one
// went in changes nothing. Two counts make a lap: 2 shows as 2/10, while 0, 1 and even -1 show as
// 1/10.
TEST_F(OnAPlank, TurnsCountWhenTheSideChangesAndThePictureTurnsWithThem) {
    raceOn(PLANK + ROD + PLAYER);
    const Vec2 leftTurn(-200, 0), rightTurn(2200, 0), above(1000, 113), below(1000, -113);
    const struct {
        const char* what;
        Vec2 turn, exit;
        int counter;
        const char* laps;
    } steps[] = {
        {"back out of the first turn", rightTurn, above, 0, "1/10"},
        {"through it", rightTurn, below, 1, "1/10"},
        {"backwards through it", rightTurn, above, 0, "1/10"},
        {"through it again", rightTurn, below, 1, "1/10"},
        {"back out of the second", leftTurn, below, 1, "1/10"},
        {"through the second", leftTurn, above, 2, "2/10"},
        {"backwards over the line", leftTurn, below, 1, "1/10"},
        {"backwards to the start", rightTurn, above, 0, "1/10"},
        {"and behind it", leftTurn, below, -1, "1/10"},
    };
    for (const auto& step : steps) {
        SCOPED_TRACE(step.what);
        // Both turns lie 300 beyond the rod's ends, at 2200 against 1900 and at -200 against 100.
        // Out there the body has no gravity scale of its own and a damping of 1.25 instead of 0.1.
        putAt(step.turn);
        EXPECT_EQ(racer()->getBody()->GetGravityScale(), 0);
        run().frames(8);
        // The product is positive when the racer moves towards the middle at x = 1000: at 2200 the
        // factor is -1200 and the velocity has to be negative, at -200 it is 1200 and the velocity
        // has to be positive.
        EXPECT_GT(velocity().x * (1000 - step.turn.x), 0) << "it is pulled back to the island";
        EXPECT_EQ(racer()->getBody()->GetLinearDamping(), 1.25f);

        putAt(step.exit);
        seconds(0.5f);
        EXPECT_EQ(GravityRod::getOrCreatePlayerData(racer())->regionCounter, step.counter);
        EXPECT_EQ(textOf("laps"), step.laps);
        EXPECT_EQ(racer()->getBody()->GetLinearDamping(), 0.1f);
        EXPECT_NEAR(racer()->getPositionY(), step.exit.y, 2) << "it lies on that side";
        // The rotation may have gone round several times. std::remainder brings it into -180 to
        // 180, and the absolute value makes both ends equal: 540 becomes -180 and counts as 180.
        EXPECT_NEAR(std::abs(std::remainder(world()->getRotation(), 360)), step.exit == above ? 0 : 180, 0.1);
        // Both exits are at x = 1000, halfway along the rod from 100 to 1900, hence the half added
        // to the counter.
        EXPECT_NEAR(dynamic_cast<ProgressedBar*>(find("progress"))->getProgress(), step.counter + 0.5, 0.01);
    }
}

TEST_F(OnAPlank, AFingerPushesAndTheCameraBacksAwayWithTheSpeed) {
    raceOn(PLANK + ROD + PLAYER);
    seconds(2);
    EXPECT_NEAR(world()->getScale(), 1, 0.02);
    EXPECT_NEAR(centreOf(racer()).x, 240, 1);

    run().press({100, 100});
    seconds(1);
    const float pushed = velocity().x;
    EXPECT_NEAR(pushed, 23, 1.5);
    EXPECT_LT(world()->getScale(), 0.55f);
    run().release();
    seconds(0.5f);
    // The finger was lifted half a second ago; a push that outlasted the touch would have kept the
    // speed up.
    EXPECT_LT(velocity().x, pushed - 1);
}

TEST_F(OnAPlank, AJumpAddsAQuarterOfTheSpeedAndIsNotRepeatedInTheAir) {
    raceOn(PLANK + ROD + PLAYER);
    racer()->getBody()->SetLinearVelocity({10, 0});
    // A quarter of the speed 10 is 2.5. The second call must leave it at 2.5 and not make it 5.
    racer()->jump();
    EXPECT_NEAR(velocity().y, 2.5, 0.01);
    racer()->jump();
    EXPECT_NEAR(velocity().y, 2.5, 0.01);

    seconds(1);
    putAt({500, 600}, {8, 0});  // as if it had slid off an edge
    EXPECT_FALSE(racer()->isInAir());
    // Just after being put in the air the racer does not count as flying yet; twelve frames later
    // it does. It has not jumped since it left the ground, so one jump is still granted: of the
    // two calls below, one adds before.x / 4 and the other nothing.
    run().frames(12);
    EXPECT_TRUE(racer()->isInAir());
    const b2Vec2 before = velocity();
    racer()->jump();
    racer()->jump();
    EXPECT_NEAR(velocity().y - before.y, before.x / 4, 0.01);
}

TEST_F(OnAPlank, AGuideDivesOnlyForASmoothLanding) {
    raceOn(PLANK + ROD + PLAYER);
    const struct {
        const char* what;
        Vec2 position;
        b2Vec2 velocity;
        bool holds;
    } flights[] = {
        {"low and fast", {300, 125}, {25, 0}, true},
        {"from high above", {300, 500}, {5, 0}, false},
        {"too fast for any landing", {300, 125}, {70, 0}, false},
    };
    FingerGuideAction* guide = field()->getFingerAction(racer());
    ASSERT_TRUE(call("autoplay"));
    for (const auto& flight : flights) {
        putAt({300, 900});
        run().frames(10);
        // The guide is first set to the opposite of what is expected, so an update that decides
        // nothing would fail the checks.
        guide->setFingerGuideEnabled(!flight.holds);
        racer()->setBodyPosition(flight.position);
        racer()->getBody()->SetLinearVelocity(flight.velocity);
        // A time step of 0 makes the guide decide on exactly the position and velocity set above,
        // without a frame in between that would change them.
        guide->update(0);
        EXPECT_EQ(racer()->propel, flight.holds) << flight.what;
        EXPECT_EQ(find("finger") != nullptr, flight.holds) << flight.what;
    }

    guide->setStabilityVariance(2);
    // A braced list is evaluated from left to right, so these are three calls in order. With a
    // variance of 2 the first two wishes are turned down and the third is granted.
    EXPECT_THAT((std::vector{guide->setFingerGuideEnabled(true), guide->setFingerGuideEnabled(true),
                             guide->setFingerGuideEnabled(true)}),
                ElementsAre(false, false, true));
}

TEST_F(OnAPlank, FurtherEntriesOfTheConfigurationBecomeRivalsAndTheCameraCanFollowThem) {
    // The first line of the configuration belongs to the player, who is blue for want of a colour,
    // although the level names the rival first. The other two lines become rivals even though the
    // level has a single rival line.
    raceOn(PLANK + ROD + "rival -pos 500 140\nplayer -pos 300 140\n",
           "playerPhysics -size 20\nplayerPhysics -color purple -damping 2\nplayerPhysics -color red\n");
    const auto& racers = field()->getPlayers();
    ASSERT_EQ(racers.size(), 3u);
    EXPECT_EQ(racer()->getPlayerColor(), EntityManager::getColor("blue"));
    EXPECT_EQ(field()->getPlayerByColor("purple")->getBody()->GetLinearDamping(), 2);
    seconds(1);
    // The plank's upper side at 100 plus the configured size of 20.
    EXPECT_NEAR(racer()->getPositionY(), 120, 1);
    EXPECT_NEAR(racer()->getPositionX(), 300, 0.1) << "racers pass through one another";
    EXPECT_GT(racers[2]->getPositionX(), 400);

    // No racer is pink, so the choice is ignored and the player stays the one followed.
    controller()->setPlayerByColor("pink");
    EXPECT_EQ(racer(), racers[0]);
    ASSERT_TRUE(call("follow", "purple"));
    seconds(1);
    EXPECT_NEAR(centreOf(racers[1]).x, 240, 25);
}

TEST_F(OnAPlank, StarsLeadIntoTroughsThatAreClearOfTheEnds) {
    std::string chain = "-chain 42 ";
    // Points 0 to 13 get x = 87 to 100 and points 14 to 39 get x = 700 to 1950. The troughs are
    // indices into this chain: 12 is x = 99, 13 is 100, 30 is 1500, 39 is 1950, 3 is 90, and 500
    // is beyond its 42 points. The rod's ends at 100 and 1900 divide those that get stars from
    // those that don't.
    for (int i = 0; i < 40; ++i) chain += std::to_string(i < 14 ? 87 + i : 50 * i) + " 100 ";
    run().allowError("no room for stars before trough");
    raceOn(TILES + "-hillTroughs 6 12 13 30 39 3 500 " + chain + "2000 -100 0 -100\n" + ROD + PLAYER +
           "island -idx 1 -pos 0 0\n");
    EXPECT_EQ(countOf("star"), 14) << "x = 100 and 1500 get theirs; 99, 1950 and those outside the chain don't";
    EXPECT_EQ(find("star")->getPosition(), Vec2(900, 110));
}

TEST_F(OnAPlank, ABrokenLevelCostsOneLineAndThePlayerStaysInTheMenu) {
    const std::string definitions = engine::Files::get().readText("level-def.txt");
    // The cut of twelve characters takes "-100 0 -100" and the line end off the plank, which
    // leaves five numbers for the four points promised.
    const struct {
        std::string level, definitions, complaint;
    } faults[] = {
        {"", definitions, "level999.txt: there is no island"},
        {PLANK.substr(0, PLANK.size() - 12), definitions, "level999.txt, line 1"},
        {PLANK + ROD + "player -pos 300 113 -size 5", definitions, "level999.txt, line 3"},
        {PLANK + ROD, definitions, "there is no player"},
        {PLANK + PLAYER, definitions, "gravity_rod"},
        {PLANK + "gravity_rod -chain 1 5 5\n" + PLAYER, definitions, "gravity_rod"},
        {TILES + "-chain 2 0 0 9 9\n" + ROD + PLAYER, definitions, "no outline"},
        {TILES + "-chain 3 0 0 9 9 1e30 0\n" + ROD + PLAYER, definitions, "no outline"},
        {"island -idx 0 -pos 0 0 -chain 3 0 0 9 9 9 0\n" + ROD + PLAYER, definitions, "no tiles"},
        {PLANK + ROD + PLAYER + "rival\n", definitions, "a rival has no place"},
        {PLANK + ROD + PLAYER, "", "level-def.txt"},
    };
    ErrorLines lines;
    for (const auto& fault : faults) {
        write("level-def.txt", fault.definitions);
        // Several faults give the same complaint, gravity_rod for one, and each round has to
        // produce a line of its own; hence the earlier ones are forgotten.
        engine::forgetComplaints();
        // The wipe runs even if the level can't be built, since raceOn waits for it; what it
        // uncovers is the menu.
        raceOn(fault.level);
        EXPECT_THAT(lines.take(), ElementsAre(HasSubstr(fault.complaint)));
        EXPECT_EQ(countOf("menu"), 1);
        EXPECT_FALSE(session()->getScene()->isBuilt());
    }

    write("level-def.txt", definitions);
    // A senseless size costs a line but not the race: the racer rests at about 112, as one of size
    // 12 would.
    raceOn(PLANK + ROD + PLAYER, "playerPhysics -size -3");
    EXPECT_THAT(lines.take(), ElementsAre(HasSubstr("playerConfig.txt: a racer's size")));
    EXPECT_NEAR(racer()->getPositionY(), 112, 1);
}

TEST_F(OnAPlank, ABalloonLetsGoWhenItsCrateLandsAndARacerPicksTheCrateUp) {
    raceOn(PLANK + ROD + PLAYER);
    // The references keep balloon and crate alive after they have left the scene, so that their
    // parent and body can still be asked for below.
    const engine::RefPtr balloon = PowerupParachute::drop({600, 500});
    const engine::RefPtr crate = muvex::nodehelper::set(world())->findchildbyclass<PowerupCrate>();
    const float hanging = balloon->getPosition().distance(crate->getPosition());
    seconds(0.7f);
    EXPECT_LT(balloon->getPositionY(), 470);
    EXPECT_NEAR(balloon->getPosition().distance(crate->getPosition()), hanging, 2);

    seconds(4);
    EXPECT_FALSE(balloon->hasParent() || balloon->getBody());
    EXPECT_NEAR(crate->getPositionY(), 120, 2);
    // The racer starts at x = 300 and the crate came down near x = 600, so a push to the right
    // brings them together.
    run().press({100, 100});
    seconds(1.5f);
    EXPECT_FALSE(crate->hasParent() || crate->getBody());
}

TEST_F(OnAPlank, GravityByHandPullsAlongItsAngle) {
    raceOn(PLANK + ROD + PLAYER);
    GameLevelGravityManager gravity;
    // The offset turns the pull by a quarter circle, so it acts along x and leaves y at 0. No
    // frame runs between the two calls; the second adds its 0.8125 to the 11.25 of the first.
    gravity.angleOffset = b2_pi / 2;
    racer()->getBody()->SetLinearVelocity({0, 0});
    gravity.attractToGravity(1, racer(), 2);
    EXPECT_NEAR(velocity().x, 11.25, 0.001);
    gravity.attractToIslandWithOffset(9, racer(), 2);
    EXPECT_NEAR(velocity().x, 11.25 + 0.8125, 0.001);
    EXPECT_NEAR(velocity().y, 0, 0.001);
}

TEST_F(OnAPlank, TheGroundMonitorReportsAFallAtTheSecondLookAndAStandstillAtTheFourth) {
    // Records the reported states in their order instead of acting on them.
    struct Watched : dreskel::Player {
        void handleGroundCollisionStateChange(GroundCollisionMonitor::State state) override { told.push_back(state); }
        std::vector<GroundCollisionMonitor::State> told;
    };
    raceOn(PLANK + ROD + PLAYER);
    auto* watched = engine::autoreleased(new Watched);
    watched->setPhysics({});
    GroundCollisionMonitor monitor(watched);
    // The time is handed in, so no frames need to run. The call at 1.1 comes too soon after 1.0 to
    // count as a look, which makes 4 the fourth one after 1, 2 and 3, and that is when the
    // standstill is told. The fall is told at 6, the second look after the speed was set.
    for (float time : {1.0f, 1.1f, 2.0f, 3.0f}) monitor.monitor(time);
    EXPECT_THAT(watched->told, ElementsAre());
    monitor.monitor(4);
    watched->getBody()->SetLinearVelocity({0, -17});
    for (float time : {5.0f, 6.0f}) monitor.monitor(time);
    EXPECT_THAT(watched->told,
                ElementsAre(GroundCollisionMonitor::State::Stuck, GroundCollisionMonitor::State::Falling));
}

}  // namespace

}  // namespace dreskel
