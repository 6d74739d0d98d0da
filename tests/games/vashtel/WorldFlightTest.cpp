/*
 * Flies the ship through the world and checks its rules: the corridor of planets and passages,
 * power, power-ups, points, prizes and the other ships. begin sets up the first run of a test and
 * newRun each further one, on the same model and physics. The ship moves in two ways: pilot and
 * flyTo fly it, while put sets it down at a place from on (a planet's sequence, a share of its
 * radius, an angle) or inPassageFrom, with a velocity or at rest. The game takes note of such a
 * jump as frames go by, so put is mostly followed by frames or seconds before anything is
 * compared. Planets are counted by sequence, and a run starts on planet 0.
 */
#include "engine/audio/AudioPlayer.h"
#include "engine/physics/Physics.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/model/collision/PhysicsUnits.h"
#include "tests/games/vashtel/WorldStage.h"
#include "vashtel/controller/Running.h"
#include "vashtel/model/Basics.h"
#include "vashtel/model/Display.h"
#include "vashtel/model/obstacles/ObstacleManager.h"
#include "vashtel/model/pickups/Crown.h"
#include "vashtel/model/pickups/PowerupPickup.h"
#include "vashtel/model/pickups/Star.h"
#include "vashtel/model/progress/ProgressManager.h"
#include "vashtel/model/race/EnemyShip.h"
#include "vashtel/model/ship/ShipPropeller.h"
#include "vashtel/model/walls/WallShredManager.h"
#include "vashtel/model/wheel/FortuneWheel.h"

#include <random>
#include <set>

namespace vashtel {

// One test run per seed. The seed has to be in settings before start(), which builds the world
// from them.
class OrbitSeeds : public WorldStage, public testing::WithParamInterface<unsigned> {};

TEST_P(OrbitSeeds, ThePilotFinishesTheLessonAndThreeLevelsWithinTheCorridor) {
    settings.seed = GetParam();
    ASSERT_TRUE(start());
    EXPECT_TRUE(pilot.reachGoal());
}

// The empty prefix leaves the tests named by suite and number alone. Each seed gives another world
// for the same flight.
INSTANTIATE_TEST_SUITE_P(, OrbitSeeds, testing::Values(2, 3, 4, 5));

class OrbitFlight : public WorldStage {
protected:
    // Out of the corridor at the corner of a planet's way out, halfway between its rim and the passage's wall.
    static Vec2 intoTheCornerOf(Planet* from) {
        // From the end of the passage's wall back to the corner is one direction, along the rim to
        // the corner the other; the planet's turning sense picks the side of the rim. Both are
        // brought to length 1 so that neither outweighs the other, and their sum is turned round
        // to point between wall and rim. With wall (0, 1) and rim (1, 0) the result is about
        // (-0.71, -0.71).
        const Vec2 corner = from->getInnerLineStartPoint();
        const Vec2 wall = corner - from->getForwardPlanetPassage()->getSecondLine().end;
        const Vec2 rim = (corner - from->getPosition()).perpendicular() * (from->getMovingCW() ? 1 : -1);
        return -(wall.normalized() + rim.normalized()).normalized();
    }
};

// --- The first lesson ---

TEST_F(OrbitFlight, TheWayOpensOnlyAfterThreeCircles) {
    ASSERT_TRUE(start() && pilot.tapToPlay());
    pilot.hold(true);
    ASSERT_TRUE(until([&] { return textOf("headline") == "1/3 circles"; }));
    EXPECT_FALSE(planet(1)->isVisible());
    EXPECT_FALSE(planet(0)->getForwardPlanetPassage()->isVisible());

    // After one circle of three the ship is thrown at the passage from 0.8 of the radius. Half a
    // second later it must still belong to planet 0, so the way is closed and not just invisible.
    put(on(0, 0.8f, -PI / 2), planet(0)->getForwardPlanetPassage()->getDirection() * 10);
    pilot.hold(false);
    seconds(0.5f);
    EXPECT_EQ(model()->getClosestPlanet(ship()), planet(0));

    pilot.hold(true);
    ASSERT_TRUE(until([&] { return textOf("headline") == "Great!"; }));
    EXPECT_TRUE(planet(1)->isVisible());
    EXPECT_FALSE(planet(2)->isVisible());
    ASSERT_TRUE(flyTo(1));
    // Waits to see that the third planet appears once the second is reached, while the ship stays
    // where it is with nobody flying it on.
    seconds(4.1f);
    EXPECT_EQ(model()->getCurrentPlanetSequence(), 1);
    EXPECT_TRUE(planet(2)->isVisible());
}

TEST_F(OrbitFlight, ARestartInTheMiddleOfTheLessonLeavesNobodyWalledIn) {
    // Restarting from planet 0 finds the way still closed, and from planet 1 already opened. In
    // both cases the new attempt must get through to planet 3.
    for (const int reached : {0, 1}) {
        ASSERT_TRUE(start() && pilot.tapToPlay() && flyTo(reached));
        running::controller()->restartGame();
        EXPECT_TRUE(flyTo(3));
    }
}

TEST_F(OrbitFlight, AQuickLearnerIsPraisedOneWordAtATime) {
    ASSERT_TRUE(start() && pilot.tapToPlay());
    long most = 0;
    // Returns false each time, so that it can stand in a condition just to be run in each check:
    // the || below goes on to the real condition, and until runs its whole second. What it finds
    // is kept in most, the highest number of headlines readable at one moment; one scaled to 0.7
    // or less does not count.
    const auto countWords = [&] {
        const auto isReadable = [](const auto& node) {
            return node->getName() == "headline" && node->getScale() > 0.7f;
        };
        if (model()->getCurrentPlanetSequence() > 0)
            most = std::max(most, std::ranges::count_if(running::scene()->getChildren(), isReadable));
        return false;
    };
    ASSERT_TRUE(pilot.flyUntil([&] { return countWords() || display().hasGameEnded(); }));
    // Goes on watching for a second after the end, when the last words may still overlap. The
    // result of until is false by design and is not looked at.
    until(countWords, 1);
    EXPECT_EQ(most, 1);
}

TEST_F(OrbitFlight, PraiseMakesRoomForAPause) {
    ASSERT_TRUE(start() && pilot.tapToPlay() && flyTo(1));
    ASSERT_TRUE(find("headline"));
    back();
    EXPECT_TRUE(find("pause"));
    EXPECT_FALSE(find("headline"));
}

TEST_F(OrbitFlight, AShipThatStopsAtTheEndOfTheLessonOpensNoReward) {
    ASSERT_TRUE(start() && pilot.tapToPlay() && pilot.flyUntil([] { return display().hasGameEnded(); }));
    // The ship is set down at rest just after the lesson has ended. The end must then be taken
    // back, and no reward may open in the four seconds that follow.
    put(on(model()->getCurrentPlanetSequence(), 0.6f));
    EXPECT_FALSE(untilShown("levelAdvance", 4));
    EXPECT_FALSE(display().hasGameEnded());
}

TEST_F(OrbitFlight, ABeginnerWhoDragsIsWarnedWithGrowingPatience) {
    ASSERT_TRUE(start() && pilot.tapToPlay());
    // The order of the rows matters. A drag of 240 passes and one of 260 brings the warning, so
    // the first limit lies between them; after the warning even 400 is let through, so the limit
    // has grown.
    for (const auto& [length, warned] : {std::pair{240.f, false}, {260.f, true}, {400.f, false}}) {
        drag({40, 20}, {40, 20 + length});
        seconds(1);
        ASSERT_EQ(find("okButton") != nullptr, warned) << length;
        if (warned) {
            ASSERT_TRUE(tap("okButton"));
        }
        seconds(1);
    }
}

// --- The corridor ---

TEST_F(OrbitFlight, WildPressingNeverGetsTheShipThroughAWall) {
    begin(30);
    // The standard fixes the numbers that mt19937 gives for a seed, so a failure at a certain
    // press comes back with the same presses.
    std::mt19937 whim(5);
    for (int press = 0; press < 400; ++press) {
        if (running::controller()->isGameHasEnded()) newRun();
        model()->setShipPowerOn(press % 2 == 0);
        model()->setForceAdvancePlanets(whim() % 4 == 0);
        // A press or a release lasts 1 to 30 frames, and the corridor is checked after each one,
        // so a ship that slips through a wall and comes back is still caught.
        for (unsigned frames = 1 + whim() % 30; frames > 0; --frames) {
            run().frame();
            ASSERT_TRUE(pilot.isShipInCorridor()) << "press " << press;
        }
    }
}

TEST_F(OrbitFlight, AShipThatFliesRightAtASharpCornerBouncesOff) {
    begin();
    for (int i = 0; i < 8; ++i) {
        newRun();
        const Vec2 heading = intoTheCornerOf(planet(0));
        // Starts 50 units before the corner and flies straight at it, so the ship meets the very
        // point where rim and passage wall join rather than either of them.
        put(planet(0)->getInnerLineStartPoint() - heading * 50, heading * 40);
        run().frames(8);
        EXPECT_TRUE(pilot.isShipInCorridor()) << i;
    }
}

TEST_F(OrbitFlight, AShipAtRestInTheRoundedCornerGetsAway) {
    begin();
    put(on(1, 0.6f));
    // These frames let the game take the ship to be on planet 1 before it is moved into the
    // corner.
    run().frames(3);
    put(planet(1)->getInnerLineStartPoint() + intoTheCornerOf(planet(1)) * 2);
    // No frame has passed since put, so the gravity area is brought up to date by hand. It has to
    // be null here: the ship lies in the gap between planet and passage, and with the power on it
    // must take its direction from planet 1's way out all the same.
    ship()->getPropeller()->updateGravityArea();
    ASSERT_EQ(ship()->getActiveGravityArea(), nullptr);
    model()->setShipPowerOn(true);
    EXPECT_EQ(ship()->getPassageDirection(), planet(1)->getForwardPlanetPassage()->getDirection());
    EXPECT_TRUE(until([] { return model()->getCurrentPlanetSequence() == 2; }, 3));
}

TEST_F(OrbitFlight, ThereIsNoWayBack) {
    begin();
    put(on(1, 0.6f));
    run().frames(3);
    ASSERT_TRUE(planet(1)->isBackClosed());
    // The direction is taken while the ship is still at 0.6 of the radius, before put moves it.
    // The ship then starts 30 units inside the rim on the side of the closed way and flies back
    // towards planet 0.
    const Vec2 back = inPassageFrom(0) - ship()->getPosition();
    put(planet(1)->getPosition() +
            (inPassageFrom(0) - planet(1)->getPosition()).normalized() * (planet(1)->getRadius() - 30),
        back.normalized() * 30);
    for (int frame = 0; frame < 10; ++frame, run().frame()) ASSERT_EQ(model()->getClosestPlanet(ship()), planet(1));
}

TEST_F(OrbitFlight, NoRingThatClosesRoundAPlanetShutsOutAShipAtItsVeryRim) {
    // In the way out, where no wall holds the ship, and about to leave.
    const auto staysIn = [&](bool pressing) {
        constexpr float SIDE = 3 * PI / 40;  // of the ring; its middle lies farthest inside the rim
        PlanetPassage* wayOut = planet(1)->getForwardPlanetPassage();
        const Vec2 gate = wayOut->getFirstLine().start.midpoint(wayOut->getSecondLine().start);
        // fmod keeps the sign of its operand, so a turn is added first to bring the angle into 0
        // to 2 PI. SIDE is 13.5 degrees: a gate at -90 becomes 270, 270 / 13.5 = 20, and the
        // middle of that side is at 20.5 * 13.5 = 276.75 degrees.
        const float angle = std::fmod((gate - planet(1)->getPosition()).angle() + 2 * PI, 2 * PI);
        const float middle = (std::floor(angle / SIDE) + 0.5f) * SIDE;
        // The middle of a straight side whose ends are on the rim lies at cos(6.75 degrees) =
        // 0.993 of the radius. At 0.998 the ship is beyond that line and would be shut out by such
        // a side, and it drifts slowly outwards as well.
        put(on(1, 0.998f, middle), Vec2::forAngle(middle) * 0.2f);
        run().frame();
        if (pressing) model()->setShipPowerOn(true);
        run().frames(3);
        return model()->getClosestPlanet(ship()) == planet(1);
    };
    ASSERT_TRUE(start() && pilot.tapToPlay());
    EXPECT_TRUE(staysIn(false)) << "in the first lesson";
    begin();
    EXPECT_TRUE(staysIn(true)) << "under a finger";
    newRun();
    ObstacleManager::placeObstacle(ObstacleType::Monster, planet(1));
    EXPECT_TRUE(staysIn(false)) << "with a monster";
}

TEST_F(OrbitFlight, EveryNewRunStartsAtRestOnAFirstPlanetAndLeavesNothingBehind) {
    begin();
    std::vector<int> bodies;
    for (int i = 0; i < 24; ++i) {
        // A flight to planet 2 in every sixth round makes the restart clear away more than an
        // untouched start.
        if (i % 6 == 0) {
            ASSERT_TRUE(flyTo(2));
        }
        ship()->removePowerup();
        ship()->activatePowerup(PowerupType::AutoAdvance, false);  // cut short by the restart
        newRun();
        run().frames(10);
        ASSERT_EQ(model()->getPlanets().front(), planet(0));
        EXPECT_EQ(planet(0)->getBackwardPlanetPassage(), nullptr);
        EXPECT_NE(planet(0)->getMovingCW(), planet(1)->getMovingCW());
        EXPECT_EQ(speed(), 0);
        EXPECT_FALSE(model()->isForceAdvancePlanets());
        EXPECT_LT(ship()->getPosition().length(), 70000);
        bodies.push_back(engine::physics::bodyCount());
    }
    // There are 23 runs between the first count and the last, so a single body left behind by each
    // would already exceed the 20 allowed for chance differences between worlds.
    EXPECT_LT(bodies.back(), bodies.front() + 20);
}

TEST_F(OrbitFlight, ARunThatIsGivenUpHalfwayCanBeFlownAgain) {
    begin();
    ASSERT_TRUE(flyTo(3));
    running::controller()->restartGame();
    EXPECT_EQ(model()->getCurrentPlanetSequence(), 0);
    EXPECT_TRUE(flyTo(4));
}

// --- Power ---

TEST_F(OrbitFlight, WhatPowerDoesDependsOnWhereTheShipIsAndWhoAsks) {
    // Each step is one thing that can happen to the ship, followed by one frame, or six for Wait.
    // A row plays its steps in order from a fresh run and looks at the ship once at the end, so
    // what counts is the state in which the last step leaves it.
    enum Step { Press, Release, ToPassage, ToBoostPassage, ToNextPlanet, AutoAdvance, Corner, Kick, Wait };
    struct Case {
        const char* what;
        std::vector<Step> steps;
        bool powerOn, tethered;
    };
    const Case cases[] = {
        {"a press tethers", {Press}, true, true},
        {"a release lets go", {Press, Release}, false, false},
        {"no tether in a passage", {ToPassage, Press}, true, false},
        {"a held finger catches the next planet", {ToPassage, Press, ToNextPlanet}, true, true},
        {"a boost passage drives by itself", {ToBoostPassage}, true, false},
        {"and ends with the power off", {ToBoostPassage, Press, ToNextPlanet}, false, false},
        {"the autopilot ignores a release", {Press, AutoAdvance, Release}, true, true},
        {"and flies on behind a boost passage", {AutoAdvance, ToBoostPassage, ToNextPlanet}, true, true},
        {"a corner boost ends", {Corner, Wait}, false, false},
        {"but not under a finger", {Press, Corner, Wait}, true, true},
        {"a finger lifted while the power was off is lifted",
         {ToBoostPassage, Press, ToNextPlanet, Release, Corner, Wait},
         false,
         false},
        {"a corner boost that is replaced stops driving", {Corner, Kick, Wait}, false, false},
    };
    begin();
    for (const auto& [what, steps, powerOn, tethered] : cases) {
        newRun();
        // Clears what the ship may carry at the start of a run, which would otherwise decide the
        // outcome along with the steps.
        ship()->removePowerup();
        for (const Step step : steps) {
            if (step == Press || step == Release) model()->setShipPowerOn(step == Press);
            // The conditions are not exclusive: a boost passage is switched on here and entered by
            // the next line. Boosting has to be on before the ship arrives.
            if (step == ToBoostPassage) planet(0)->getForwardPlanetPassage()->setBoostEnabled(true);
            if (step == ToPassage || step == ToBoostPassage) put(inPassageFrom(0));
            if (step == ToNextPlanet) put(on(1, 0.6f, -PI / 2));
            if (step == AutoAdvance) ship()->activatePowerup(PowerupType::AutoAdvance, false);
            if (step == Corner) ship()->activatePowerup(PowerupType::CornerBoost, false);
            if (step == Kick) ship()->activatePowerup(PowerupType::KickBoost, false);
            run().frames(step == Wait ? 6 : 1);
        }
        EXPECT_EQ(ship()->isPowerOn(), powerOn) << what;
        EXPECT_EQ(ship()->isAttachedToPlanet(), tethered) << what;
    }
}

TEST_F(OrbitFlight, HoldingDrivesTheShipThePlanetsWayUpToItsTopSpeed) {
    begin();
    for (int i = 0; i < 4; ++i) {
        newRun();
        model()->setShipPowerOn(true);
        seconds(2);
        // The cross product of the ship's place, seen from the planet, and its velocity is
        // negative when it circles clockwise: (1, 0) and (0, -1) give -1. It is compared with the
        // planet's own direction, so the test holds whichever way planet 0 turns.
        const float turning = (ship()->getPosition() - planet(0)->getPosition()).cross(ship()->getVelocity());
        EXPECT_EQ(turning < 0, planet(0)->getMovingCW());
        EXPECT_NEAR(speed(), 45, 4);
    }
}

TEST_F(OrbitFlight, TwoFingersGoOnFlyingTheShipAfterACornerBoost) {
    begin();
    // Goes through real touches, unlike the tests that call setShipPowerOn: finger 0 on the button
    // and finger 1 anywhere else. The corner boost switches the power by itself for a moment, and
    // at its end both fingers must still count.
    run().press(centreOf(find("powerButton")));
    run().press({100, 100}, 1);
    run().frame();
    ship()->removePowerup();
    ship()->activatePowerup(PowerupType::CornerBoost, false);
    seconds(0.2f);
    EXPECT_TRUE(model()->isForceAdvancePlanets());
    EXPECT_TRUE(until([] { return model()->getCurrentPlanetSequence() >= 3; }));
}

TEST_F(OrbitFlight, APauseNeitherUsesUpAPowerUpNorStoresItsPush) {
    begin();
    ship()->removePowerup();
    ship()->activatePowerup(PowerupType::AutoAdvance, false);
    run().frames(3);
    running::controller()->setGamePaused(true);
    // Ten seconds are longer than the six that this power-up lasts, so it is still active just
    // because its time stands still in the pause. A push that built up meanwhile would show as
    // speed in the first frames.
    seconds(10);
    running::controller()->setGamePaused(false);
    run().frames(3);
    EXPECT_TRUE(ship()->isPowerupActive());
    EXPECT_LT(speed(), 25);
}

TEST_F(OrbitFlight, TheJingleOfAPowerUpWaitsWithItAndIsNotHeardAgainByWhoLeavesTheRun) {
    using muvex::audiohelper;
    begin(8);
    // With the music muted the players that are still at work belong to sounds, and with the ship
    // at rest the jingle is the one to be heard. That makes a count of 0 mean silence.
    audiohelper::setmusicmuted(true);
    const auto isSilent = [] { return engine::AudioPlayer::get().getPlayingCount() == 0; };
    const struct {
        PowerupType type;  // with the ship at rest
        float seconds;
        const char* button;
        bool mutes, goesOn;
    } rows[] = {{PowerupType::FullEnergy, 1, "resumeButton", false, true},
                {PowerupType::FullEnergy, 1, "resumeButton", true, false},
                {PowerupType::KickBoost, 3.1f, "resumeButton", false, false},  // it is fading
                {PowerupType::FullEnergy, 1, "homeButton", false, false}};
    for (const auto& [type, time, button, mutes, goesOn] : rows) {
        SCOPED_TRACE(testing::Message() << time << button << mutes);
        newRun();
        ship()->removePowerup();
        ship()->activatePowerup(type, false);
        seconds(time);
        EXPECT_FALSE(isSilent());
        back();
        seconds(1.5f);
        EXPECT_TRUE(isSilent());
        if (mutes) audiohelper::setsfxmuted(true);
        ASSERT_TRUE(tap(button));
        seconds(1.5f);
        EXPECT_EQ(isSilent(), !goesOn);
        // Switched back for the next row, whose jingle would otherwise be silent from the start.
        if (mutes) audiohelper::setsfxmuted(false);
    }
}

// --- Power-ups and pickups ---

TEST_F(OrbitFlight, ARunThatIsLostInTheFrameOfAPauseEndsAfterItAndAWonOneHasNone) {
    begin();
    // A lambda that captures nothing converts to a plain function pointer. The second loss puts a
    // rival on planet 9 while the ship is on 1, more than the lead at which a race is lost.
    const std::pair<const char*, void (*)()> losses[] = {
        {"crash", [] { ship()->scheduleDestroyToPieces(false, nullptr); }},
        {"race", [] { model()->getRaceEnemies().back()->setPlanetSequence(9); }},
    };
    for (const auto& [what, lose] : losses) {
        newRun(GameMode::Race);
        model()->setCurrentPlanetSequence(1);
        // The loss and the pause fall between the same two frames. The pause wins: no game over
        // for three seconds, then it follows once the run is resumed.
        lose();
        back();
        EXPECT_FALSE(untilShown("gameOver", 3)) << what;
        ASSERT_TRUE(tap("resumeButton")) << what;
        EXPECT_TRUE(untilShown("gameOver", 4)) << what;
    }
    newRun();
    // Reaching the last planet wins the run, and from then on back must not open a pause.
    model()->setCurrentPlanetSequence(display().maxSequence());
    back();
    EXPECT_FALSE(untilShown("pause", 1));
}

TEST_F(OrbitFlight, EachPowerUpProtectsForItsTimeAndLeavesTheShipAsItWas) {
    begin(30);
    const std::pair<PowerupType, float> rows[] = {{PowerupType::AutoAdvance, 6},
                                                  {PowerupType::FullEnergy, 6},
                                                  {PowerupType::KickBoost, 3},
                                                  {PowerupType::AddBoostPassages, 30}};
    for (const auto& [type, lasts] : rows) {
        newRun();
        planet(0)->createPlanetBorder(true);
        ship()->removePowerup();
        ship()->activatePowerup(type, false);
        ship()->activatePowerup(PowerupType::CornerBoost, false);  // changes nothing
        // The blow falls 0.2 seconds before the time is up and must do nothing; the power-up then
        // has to end within half a second. For KickBoost that is a hit at 2.8 and an end no later
        // than 3.3.
        seconds(lasts - 0.2f);
        ship()->destroyToPieces(false, nullptr);
        EXPECT_FALSE(ship()->isDestroyed());
        EXPECT_TRUE(until([] { return !ship()->isPowerupActive(); }, 0.5f)) << lasts;
        EXPECT_TRUE(ship()->isVisible());
        EXPECT_EQ(ship()->getColor(), engine::ColorRgb::WHITE);
    }
}

TEST_F(OrbitFlight, TheAutopilotFliesOnAndBoostsEndWithTheLastBoostedPassage) {
    begin(30);
    ship()->removePowerup();
    ship()->activatePowerup(PowerupType::AutoAdvance, false);
    seconds(4);
    EXPECT_GE(model()->getCurrentPlanetSequence(), 3);

    newRun();
    ship()->removePowerup();
    ship()->activatePowerup(PowerupType::AddBoostPassages, false);
    // Five passages are boosted, counted from the planet the ship is on: 0 to 4. Planet 5 lies
    // behind the last of them, and the power-up ends between 1.9 and 2.7 seconds after the ship
    // gets there.
    for (int i = 0; i < 6; ++i) EXPECT_EQ(planet(i)->getForwardPlanetPassage()->isBoostEnabled(), i < 5) << i;
    put(on(5, 0.6f));
    seconds(1.9f);
    EXPECT_TRUE(ship()->isPowerupActive());
    seconds(0.8f);
    EXPECT_FALSE(ship()->isPowerupActive());

    newRun();
    ship()->removePowerup();
    put(inPassageFrom(0));
    // In a passage there is no closest planet to count from. The five passages then start behind
    // the next planet, so 1 to 5 are boosted, and the one the ship is in is not.
    ASSERT_EQ(model()->getClosestPlanet(ship()), nullptr);
    ship()->activatePowerup(PowerupType::AddBoostPassages, false);
    for (int i = 0; i < 7; ++i)
        EXPECT_EQ(planet(i)->getForwardPlanetPassage()->isBoostEnabled(), i > 0 && i < 6) << i << " from between two";
}

TEST_F(OrbitFlight, OnlyTheClockBeatsAPowerUpAndTheWreckStaysHidden) {
    begin();
    ship()->destroyToPieces(false, nullptr);
    EXPECT_FALSE(ship()->isDestroyed()) << "on the first planet";
    ship()->removePowerup();
    ship()->activatePowerup(PowerupType::KickBoost, false);
    // Running out of time goes past the protection that held off the blow before it. The wait of
    // four seconds then watches for a wreck that becomes visible again, and is long enough for the
    // game over screen to come up.
    ship()->destroyDueToOutOfTime();
    EXPECT_TRUE(ship()->isDestroyed());
    EXPECT_FALSE(until([] { return ship()->isVisible(); }, 4));
    EXPECT_TRUE(find("gameOver"));
}

TEST_F(OrbitFlight, ACoreGivesCoinsOnceAndEachCountsOnce) {
    begin();
    const size_t before = planet(0)->getStars().size();
    // Flies from 0.6 of the radius towards the middle until the core gives at least two stars. A
    // second hit must return false, as a core pays once.
    put(on(0, 0.6f), {-10, 0});
    ASSERT_TRUE(until([&] { return planet(0)->getStars().size() >= before + 2; }, 1));
    EXPECT_FALSE(planet(0)->hit(true));
    seconds(0.6f);

    // Stars still lying about and coins already picked up together make the sum to reach, since
    // the ship may have caught some on its way.
    const int all = static_cast<int>(planet(0)->getStars().size()) + model()->getRunCoins();
    // The bound ends the loop even if a star is never picked up, and the check for empty comes
    // before front(). The ship is set down 5% of the way from the star to the planet's centre,
    // which keeps it off the wall. Star positions come from physics and need toView.
    for (int i = 0; i < all && !planet(0)->getStars().empty(); ++i) {
        put(muvex::toView(planet(0)->getStars().front()->getBody()->GetPosition())
                .lerp(planet(0)->getPosition(), 0.05f));
        run().frames(4);
    }
    EXPECT_EQ(model()->getRunCoins(), all);
}

TEST_F(OrbitFlight, APickupOnTheWallGivesAPowerUp) {
    begin();
    ship()->removePowerup();
    planet(1)->addPowerupMushroom();
    ASSERT_EQ(planet(1)->getPowerups().size(), 1u);
    PowerupPickup* pickup = planet(1)->getPowerups().front();
    // The pickup sits on the rim within two units. The ship is put 30 units inside of it, which is
    // near enough to touch it within four frames.
    EXPECT_NEAR(pickup->getPosition().distance(planet(1)->getPosition()), planet(1)->getRadius(), 2);
    put(pickup->getPosition() + (planet(1)->getPosition() - pickup->getPosition()).normalized() * 30);
    run().frames(4);
    EXPECT_TRUE(ship()->isPowerupActive());
    EXPECT_FALSE(pickup->hasParent());
}

// --- Points, combos, the crown and the wheel ---

TEST_F(OrbitFlight, PlanetsScoreAndFastOnesMakeACombo) {
    begin(30);
    // Two frames are enough for the planet to count, and so few between hops that they count as
    // fast ones.
    const auto hopTo = [&](int sequence) {
        put(on(sequence, 0.6f), {0, -10});
        run().frames(2);
    };
    // The first hop starts the chain and the next two extend it, so three planets make a combo of
    // 2.
    for (int sequence : {1, 2, 3}) hopTo(sequence);
    EXPECT_EQ(model()->getCurrentCombo(), 2);
    EXPECT_EQ(running::scene()->getScore(), 50);

    // Reversing the velocity on the spot breaks the combo. The hop to planet 4 starts a new chain
    // and so leaves it at 0, while the highest combo of the run stays 2.
    put(ship()->getPosition(), {0, 10});  // turned back
    run().frames(2);
    EXPECT_EQ(model()->getCurrentCombo(), 0);
    hopTo(4);
    EXPECT_EQ(model()->getCurrentCombo(), 0);
    EXPECT_EQ(model()->getWallShredManager()->getHighestCombo(), 2);

    newRun(GameMode::Timed);
    hopTo(1);
    EXPECT_EQ(running::scene()->getScore(), 0);
}

TEST_F(OrbitFlight, TheCrownWaitsWhereTheShipCrashedAndRidesOnFromThere) {
    begin();
    Crown* crown = model()->getProgressManager()->getCrown();
    // The first run ends on planet 2 and leaves the crown there for the next one. Flying past it
    // to planet 3 picks it up, and it stays within 40 units of the ship.
    ASSERT_TRUE(flyTo(2));
    ship()->destroyToPieces(true, nullptr);
    ASSERT_TRUE(untilShown("gameOver") && pilot.goToNextRun());
    EXPECT_EQ(model()->getClosestPlanet(crown), planet(2));

    ASSERT_TRUE(flyTo(3));
    EXPECT_LT(crown->getPosition().distance(ship()->getPosition()), 40);
    // The ship is set down well inside planet 3 before it crashes, so the place where the crown
    // must be left is beyond doubt.
    put(on(3, 0.6f));
    run().frames(2);
    ship()->destroyToPieces(true, nullptr);
    seconds(3);
    EXPECT_FALSE(crown->isFollowing());
    EXPECT_EQ(model()->getClosestPlanet(crown), planet(3));
}

TEST_F(OrbitFlight, AWonLevelEndsInARewardInEveryModeOnOffer) {
    begin(1);
    for (const GameMode mode : {GameMode::Mission, GameMode::Gravity, GameMode::Timed, GameMode::Race}) {
        newRun(mode);
        const int level = display().levelIndex();
        // A run lost on the way is flown again until one is won. The level was read before the
        // loop, so lost runs must not raise it: whatever the number of attempts, it goes up by
        // one.
        do {  // the pilot doesn't look out for bullets
            ASSERT_TRUE(pilot.flyUntil([] { return display().hasGameEnded(); }));
        } while (ship()->isDestroyed() && pilot.goToNextRun());
        EXPECT_EQ(display().levelIndex(), level + 1) << int(mode);
        EXPECT_TRUE(untilShown("levelAdvance", 10)) << int(mode);
        EXPECT_TRUE(model()->getRaceEnemies().empty());
        ASSERT_TRUE(pilot.goToNextRun());
    }
}

TEST_F(OrbitFlight, AShipThatOnlyGrazesTheLastPlanetIsNotShutOut) {
    begin();
    const int last = display().maxSequence();
    ASSERT_TRUE(flyTo(last - 1));
    const Vec2 outwards = (inPassageFrom(last - 1) - planet(last)->getPosition()).normalized();
    // The ship just touches the last planet at 0.999 of its radius and flies outwards, and the
    // sequence is set by hand so that the win falls in this moment. Closing the planet must leave
    // the ship inside.
    put(on(last, 0.999f, outwards.angle()), outwards * 10);
    model()->setCurrentPlanetSequence(last);
    seconds(0.5f);
    ASSERT_TRUE(display().hasGameEnded());
    EXPECT_EQ(model()->getClosestPlanet(ship()), planet(last));
}

TEST_F(OrbitFlight, ARunThatEndsInTheMenuPaysNothing) {
    begin();
    running::controller()->showMenu();
    running::controller()->setGameHasEnded(true);
    EXPECT_FALSE(untilShown("levelAdvance", 4));
}

TEST_F(OrbitFlight, TheWheelOffersOneGiftAndEachOtherOwnedThemeOnce) {
    begin();
    FortuneWheel* wheel = FortuneWheel::create();
    // The wheel is not part of a scene, so this reference keeps it alive to the end of the test.
    // Before the first reset it has no reward to select.
    const engine::RefPtr held(wheel);
    EXPECT_EQ(wheel->selectReward(), nullptr);
    // On the left the owned themes, on the right what the wheel offers, with -1 for a theme not
    // owned yet. Theme 0 is not offered even when owned. The right side is a multiset because a
    // plain set would hide a theme offered twice.
    const std::pair<std::set<int>, std::multiset<int>> rows[] = {
        {{}, {-1}},
        {{0}, {-1}},
        {{0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11}, {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11}},  // no theme is left to give
        {{0, 3, 5}, {-1, 3, 5}}};
    for (const auto& [bought, offered] : rows) {
        // All twelve keys are written for each row, so what the row before had bought is taken
        // back.
        for (int theme = 0; theme < 12; ++theme)
            muvex::persistencehelper::key(Key::ThemeIsBought)->index(theme)->setbool(bought.contains(theme));
        for (int spin = 0; spin < 10; ++spin) {
            wheel->reset();
            wheel->handleCombo(12);
            std::multiset<int> themes;
            for (const FortuneWheelReward* reward : wheel->getRewards()) themes.insert(reward->themeIndex);
            ASSERT_EQ(themes, offered);
        }
    }
    // The wheel still holds the three rewards of the last row. They repeat around it, so slice 31
    // has the reward 31 % 3 = 1, the second one.
    wheel->popOutSlice(-PI / 4);
    EXPECT_EQ(wheel->getPoppedSlice(), 31);
    EXPECT_EQ(wheel->selectReward(), wheel->getRewards()[31 % 3]);
}

// --- Other ships ---

TEST_F(OrbitFlight, TheGuideKeepsOnePlanetAhead) {
    begin(3);
    ASSERT_EQ(model()->getRaceEnemies().size(), 1u);
    // Held by reference, so that the pointer stays good through 25 seconds of flight whatever the
    // model does with its list.
    const engine::RefPtr guide(model()->getRaceEnemies().front());
    for (int sequence = 0; sequence < 5; ++sequence) {
        // The ship waits at rest on each planet in turn for five seconds. The guide has to move on
        // to the next planet and also stay there, not fly off ahead.
        put(on(sequence, 0.88f, PI / 2));
        seconds(5);
        EXPECT_EQ(model()->getClosestPlanet(guide), planet(sequence + 1)) << sequence;
    }
    EXPECT_TRUE(find("followMe"));
}

TEST_F(OrbitFlight, ARaceHasTwoRivalsThatKeepUpAndIsLostFourPlanetsBehind) {
    begin(30);
    while (display().levelTargetSequence() < 12) display().advanceLevelIndex();
    newRun(GameMode::Race);
    // The level is advanced first until its target is at least planet 12, because the flight to
    // planet 10 must not already end the race.
    ASSERT_TRUE(flyTo(10));
    ASSERT_EQ(model()->getRaceEnemies().size(), 2u);
    for (EnemyShip* rival : model()->getRaceEnemies())
        EXPECT_GE(rival->getSequence(), model()->getLowestVisiblePlanetSequence());

    EnemyShip* faster = model()->getRaceEnemies().back();
    // Level with the ship on planet 10 the rival flies at no more than 24. On planet 14 it is four
    // ahead, which loses the race.
    faster->setPlanetSequence(10);
    EXPECT_FLOAT_EQ(faster->getMaxSpeed(), 24);
    faster->setPlanetSequence(14);
    EXPECT_TRUE(untilShown("gameOver", 3));
}

}  // namespace vashtel
