/*
 * Checks what surrounds the flight on the screen: level progress, the slot machine and its prizes,
 * the clock, the button, the camera and the bubble. A test launches with stored progress, then
 * pushes the model, the bar or the event dispatcher directly instead of flying, lets time pass and
 * looks for nodes by name. Much of it appears with a delay, so the lengths of the waits are part
 * of what is tested.
 */
#include "engine/base/Dictionary.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/view/ViewLayer.h"
#include "tests/games/vashtel/OrbitScreens.h"
#include "vashtel/controller/Running.h"
#include "vashtel/model/obstacles/Obstacle.h"
#include "vashtel/model/obstacles/ObstacleManager.h"
#include "vashtel/model/pickups/Clock.h"
#include "vashtel/model/planets/Planet.h"
#include "vashtel/view/VSHGameplayCamera.h"
#include "vashtel/view/VSHGameplayView.h"
#include "vashtel/view/hud/ArrowBubble.h"
#include "vashtel/view/hud/ClockMeter.h"
#include "vashtel/view/hud/SlotMachine.h"

#include <array>
#include <set>

namespace vashtel {
namespace {

using engine::Vec2;
using muvex::EventDispatcher;

struct OrbitDisplays : OrbitScreens {
    // Moves the progress on without a flight, as if the ship had come to the planet of that
    // number.
    static void announcePlanet(int sequence) {
        EventDispatcher::dispatchEvent(VSHGameplayModel::EVENT_SET_PLANET_SEQUENCE,
                                       engine::IntObject::create(sequence));
    }
    // The powerup goes first, so that one found later can't be left over from before. The combo of
    // 2 brings the machine in; tests then pass 3, 4 and 5 to stop its three reels one by one.
    void openSlots() {
        running::model()->getShip()->removePowerup();
        bar()->handleCombo(2);
        ASSERT_TRUE(untilShown("slotMachine", 1));
    }
};

}  // namespace

TEST_F(OrbitDisplays, ALevelAsksForMorePlanetsUpToTwentyFive) {
    // Level index, then the smallest and the largest number of planets it may ask for.
    const struct { int level, fewest, most; } rows[] = {{0, 5, 5}, {3, 8, 8}, {10, 10, 15}, {40, 10, 25}};
    launchWith("-progress_levelIndex 1");
    for (const auto& row : rows) {
        std::set<int> counts;
        for (int i = 0; i < 400; ++i) {
            // The detour by 99 makes the next call a real change of level in each of the 400
            // rounds, which are many enough to meet both ends of a range of up to sixteen values.
            bar()->setLevelIndex(99);
            bar()->setLevelIndex(row.level);
            counts.insert(bar()->getNextMaxSequence());
        }
        EXPECT_EQ(*counts.begin(), row.fewest) << row.level;
        EXPECT_EQ(*counts.rbegin(), row.most) << row.level;
    }
}

TEST_F(OrbitDisplays, AFullBarWinsTheLevelOnce) {
    launchWith("-progress_levelIndex 3");
    // Level 3 asks for 8 planets, so the fourth fills half the bar.
    announcePlanet(4);
    EXPECT_FLOAT_EQ(bar()->getProgress(), 0.5f);
    announcePlanet(8);
    // A ninth planet after the win must not count as another: the stored level is 4 and not 5.
    announcePlanet(9);
    run().frames(3);
    EXPECT_EQ(stored("progress_levelIndex"), 4);
    EXPECT_EQ(stored("mission_missionNumber"), 1);
    EXPECT_EQ(stored("mission_timesPlayed"), 1);
    EXPECT_EQ(textOf("levelLabel"), "3") << "until the next run";
    running::controller()->restartGame();
    EXPECT_EQ(textOf("levelLabel"), "4");
    EXPECT_EQ(bar()->getMaxSequence(), 9);
}

TEST_F(OrbitDisplays, ThreeCombosAlwaysWinAPowerupWhereverTheReelsStand) {
    launchWith("-progress_levelIndex 3");
    // Nine different gaps between the stops, from 1 to 33 frames, catch the reels in different
    // positions.
    for (int frames = 1; frames <= 33; frames += 4) {
        SCOPED_TRACE(frames);
        running::controller()->setGameHasEnded(true);
        running::controller()->restartGame();
        openSlots();
        for (int reel = 0; reel < 3; ++reel) {
            run().frames(frames);
            bar()->handleCombo(3 + reel);
        }
        EXPECT_TRUE(until([] { return running::model()->getShip()->isPowerupActive(); }, 0.5f));
        EXPECT_TRUE(find("emoji"));
        running::model()->getShip()->removePowerup();
        seconds(4.2f);
        EXPECT_FALSE(find("slotMachine"));
        EXPECT_FALSE(find("emoji"));
    }
}

TEST_F(OrbitDisplays, ThePrizeIsNamedOnlyWhenTheShipTakesIt) {
    launchWith("-progress_levelIndex 3");
    for (const bool hasOne : {true, false}) {
        openSlots();
        // Only after openSlots(), which would take the powerup away again.
        if (hasOne) running::model()->getShip()->activatePowerup(PowerupType::KickBoost, true);
        for (int reel = 0; reel < 3; ++reel) bar()->handleCombo(3 + reel);
        EXPECT_TRUE(untilShown("emoji", 1));
        // The faces float up in both cases, but the message comes only if the ship had no powerup
        // yet.
        EXPECT_EQ(find("risingMessage") != nullptr, !hasOne);
        seconds(4.2f);
    }
}

TEST_F(OrbitDisplays, TheSlotMachinePaysNothingWhenTheRunEndsAndStaysShutNearTheGoal) {
    launchWith("-progress_levelIndex 3");
    // The run ends once with all the reels left to run out by themselves and once with a single
    // reel stopped by a combo.
    for (const bool isComboBroken : {false, true}) {
        openSlots();
        isComboBroken ? bar()->cancelCombo() : bar()->handleCombo(3);
        loseRun();
        EXPECT_FALSE(untilShown("emoji", 3)) << isComboBroken;
        EXPECT_FALSE(find("slotMachine")) << isComboBroken;
        ASSERT_TRUE(until(isInRun));
    }
    // Six of the eight planets are done, which is near enough to the goal for the machine to stay
    // away.
    announcePlanet(6);
    running::model()->getShip()->removePowerup();
    bar()->handleCombo(2);
    EXPECT_FALSE(untilShown("slotMachine", 2));
}

TEST_F(OrbitDisplays, TheSlotMachineDoesNotComeInOverAWreck) {
    launchWith("-progress_levelIndex 8");
    running::model()->getShip()->removePowerup();
    bar()->handleCombo(2);
    seconds(0.5f);
    running::model()->getShip()->destroyDueToOutOfTime();
    // The ship is lost half a second after the combo, while the machine is still due. openSlots()
    // gives it one second to show up, so 1.4 more would be ample.
    EXPECT_FALSE(untilShown("slotMachine", 1.4f));
}

TEST_F(OrbitDisplays, APrizeOfTheReelsWaitsForTheEndOfAPause) {
    launchWith("-progress_levelIndex 8");
    openSlots();
    for (int reel = 0; reel < 3; ++reel) bar()->handleCombo(3 + reel);
    const auto hasPrize = [] { return running::model()->getShip()->isPowerupActive(); };
    openPause();
    // The same condition is tried for three seconds on both sides of the pause, so a prize that is
    // merely slow can't pass for one that waits.
    EXPECT_FALSE(until(hasPrize, 3));
    ASSERT_TRUE(tap("resumeButton"));
    EXPECT_TRUE(until(hasPrize, 3));
    EXPECT_TRUE(isInRun());
}

TEST_F(OrbitDisplays, ReelsThatComeInBehindAPauseAreReadAfterIt) {
    launchWith("-progress_levelIndex 8");
    int rounds = 0;
    bar()->getSlotMachine()->setListener([&](bool) { ++rounds; });
    running::model()->getShip()->removePowerup();
    bar()->handleCombo(2);
    seconds(0.5f);
    // The reels are left to themselves just before the pause. Its four seconds would be enough for
    // a result, yet the listener may hear of it only after the game goes on.
    bar()->cancelCombo();
    openPause();
    seconds(4);
    EXPECT_EQ(rounds, 0);
    ASSERT_TRUE(tap("resumeButton"));
    EXPECT_TRUE(until([&] { return rounds == 1; }, 5));
}

TEST_F(OrbitDisplays, NothingOfTheOldRunHangsOverTheOneThatThePauseStarts) {
    launchWith("-progress_levelIndex 8");
    // The restart comes with no reel stopped, with one stopped, and with all three stopped and the
    // prize under way.
    for (const int stopped : {0, 1, 3}) {
        SCOPED_TRACE(stopped);
        openSlots();
        for (int reel = 0; reel < stopped; ++reel) bar()->handleCombo(3 + reel);
        if (stopped == 3) seconds(0.35f);  // it blinks, and faces float up
        running::scene()->showPrize("You win: autopilot!");
        for (int planets = 0; planets < 2; ++planets) running::model()->incrementCombo();
        openPause();
        ASSERT_TRUE(tap("restartButton"));
        ASSERT_TRUE(until(isInRun));
        const auto isLeftOver = [this] {
            return std::ranges::any_of(std::array{"slotMachine", "risingMessage", "emoji", "affirmation"},
                                       [this](const char* relic) { return find(relic) != nullptr; });
        };
        // Watched over 2.5 seconds rather than looked at once, because something delayed from the
        // old run could still turn up.
        EXPECT_FALSE(until(isLeftOver, 2.5f));
    }
    // After all these interruptions the machine must still open; the check is inside the helper.
    openSlots();
}

TEST_F(OrbitDisplays, WordsInFlightWaitForTheEndOfAPause) {
    launchWith("-progress_levelIndex 8");
    running::scene()->showPrize("You win: autopilot!");
    seconds(0.5f);
    back();
    EXPECT_FALSE(untilShown("risingMessage", 3));
    ASSERT_TRUE(tap("resumeButton"));
    ASSERT_TRUE(until(isInRun));
    // A tenth of a second after the pause the words must be back, so they carry on rather than
    // begin anew.
    EXPECT_TRUE(untilShown("risingMessage", 0.1f));
    EXPECT_TRUE(untilGone("risingMessage", 2));
}

TEST_F(OrbitDisplays, ABrokenComboLetsTheReelsRunOutAndMostlyLoses) {
    launchWith("-progress_levelIndex 3");
    std::vector<bool> results;
    bar()->getSlotMachine()->setListener([&](bool won) { results.push_back(won); });
    for (std::size_t round = 0; round < 6; ++round) {
        openSlots();
        bar()->cancelCombo();
        // After 2.3 seconds the reels still turn and no result has come; after 3.9 exactly one
        // has, so the list grows by one each round.
        seconds(2.3f);
        EXPECT_EQ(results.size(), round);
        seconds(1.6f);
        EXPECT_EQ(results.size(), round + 1);
    }
    EXPECT_LE(std::ranges::count(results, true), 2);
}

TEST_F(OrbitDisplays, TheClockGivesTwentySecondsFromTheFirstPlanetAndTwoForAnHourglass) {
    launchWith("-progress_levelIndex 3");
    EXPECT_FALSE(find("clockMeter"));
    running::model()->setGameMode(GameMode::Timed);
    running::controller()->restartGame();
    seconds(3);
    // Three seconds without a planet cost nothing.
    EXPECT_EQ(running::scene()->getClockMeter()->getElapsed(), 0);

    announcePlanet(1);
    // No warning in the first 15.8 seconds, but it is there at 16.3.
    EXPECT_FALSE(untilShown("risingMessage", 15.8f));
    seconds(0.5f);
    EXPECT_EQ(textOf("risingMessage"), "Hurry up!");
    EventDispatcher::dispatchEvent(Clock::ON_CLOCK_PICKEDUP);
    running::controller()->togglePause();
    seconds(10);
    running::controller()->togglePause();
    const auto isLost = [] { return running::model()->getShip()->isDestroyed(); };
    // The ten seconds of pause don't count. 16.3 + 5.5 = 21.8 is still within the 20 + 2 seconds,
    // and another 0.4 makes 22.2, which is too late.
    EXPECT_FALSE(until(isLost, 5.5f));
    EXPECT_TRUE(until(isLost, 0.4f));
    ASSERT_TRUE(untilShown("gameOver"));
    EXPECT_EQ(textOf("message/label"), "Game Over - You run out of time");
}

TEST_F(OrbitDisplays, UpToLevelFourTheFirstFingerBelongsOnTheButton) {
    // Distances are measured upwards from (240, 96). In level 4 a finger 45 away works and one 60
    // away doesn't, while in level 5 even 200 is accepted.
    const struct {
        int level;
        float distance;
        bool powers;
    } rows[] = {{4, 45, true}, {4, 60, false}, {5, 200, true}};
    for (const auto& row : rows) {
        launchWith("-progress_levelIndex " + std::to_string(row.level));
        run().press(Vec2(240, 96 + row.distance));
        run().frame();
        EXPECT_EQ(running::model()->getShip()->isPowerOn(), row.powers) << row.level << " " << row.distance;
    }

    // The first finger is still down from the last row. The second one hurries the planets on, and
    // lifting it must leave the first one's thrust alone.
    run().press({50, 50}, 1);
    run().frame();
    EXPECT_TRUE(running::model()->isForceAdvancePlanets());
    run().release(1);
    run().frame();
    EXPECT_FALSE(running::model()->isForceAdvancePlanets());
    EXPECT_TRUE(running::model()->getShip()->isPowerOn());
}

TEST_F(OrbitDisplays, TheButtonComesBackAsLargeAsItWasAlsoWhenItWasHopping) {
    launchWith("-progress_levelIndex 1");
    // The pause cuts into the hop after six frames. Three rounds let a small error in the size add
    // up until it shows.
    for (int i = 0; i < 3; ++i) {
        run().press({60, 120});  // beside it
        run().frames(6);
        run().release();
        openPause();
        ASSERT_TRUE(tap("resumeButton"));
        ASSERT_TRUE(until(isInRun));
        EXPECT_NEAR(muvex::nodehelper::width(find("powerButton")), 65, 0.1f);
    }
}

TEST_F(OrbitDisplays, PointsInFlightAreAddedUpAndThenGo) {
    launchWith("");
    running::scene()->addScoreEffect(5);
    seconds(0.1f);
    running::scene()->addScoreEffect(5);
    EXPECT_EQ(textOf("scoreLabel"), "10");
    seconds(0.7f);
    EXPECT_EQ(textOf("scoreEffectLabel"), "10");
    running::scene()->setUiElementsHidden(true);
    // Hiding twice in a row must not require showing twice.
    running::scene()->setUiElementsHidden(true);
    seconds(0.3f);
    running::scene()->setUiElementsHidden(false);
    EXPECT_TRUE(find("scoreLabel"));
    EXPECT_FALSE(find("scoreEffectLabel"));
}

TEST_F(OrbitDisplays, TheCameraTurnsTheShortWayAndBacksOffAfterACrash) {
    launchWith("-progress_levelIndex 3");
    auto* world = running::view()->getWorldLayer();
    seconds(2);
    EXPECT_NEAR(world->getScale(), 0.5f, 0.01f);
    EXPECT_LT(centreOf(running::model()->getShip()).distance({160, 240}), 2);

    // From 170 to -170 the short way is 20 degrees onward, so the rotation runs on to 190 instead
    // of going 340 back.
    world->setCameraRotation(170);
    running::camera()->setTargetRotation(-1.4f);  // -170 degrees on the screen
    seconds(2);
    EXPECT_NEAR(world->getCameraRotation(), 190, 1);

    running::model()->getShip()->destroyDueToOutOfTime();
    // The view first closes in from 0.5 to 0.8 and only later backs off to 0.35, so both moments
    // are checked.
    seconds(1.2f);
    EXPECT_NEAR(world->getScale(), 0.8f, 0.01f);
    seconds(3.5f);
    EXPECT_NEAR(world->getScale(), 0.35f, 0.01f);
}

TEST_F(OrbitDisplays, TheBubbleStaysOnScreenOnTheLineToItsTarget) {
    launchWith("");
    auto* space = running::scene();
    auto* origin = muvex::nodehelper::set(engine::Node::create())->pos({160, 240})->add(space)->get();
    auto* target = muvex::nodehelper::set(engine::Node::create())->add(space)->get();
    auto* bubble = ArrowBubble::create({.space = space, .origin = origin, .visibleRect = {50, 50, 220, 380}});
    space->addChild(bubble);
    bubble->scheduleUpdate();
    bubble->setTarget(target);
    // The bubble may move within x 50 to 270 and y 50 to 430 and stops 30 short of a target
    // inside. The second target lies 1000 right and 500 up from the origin: at the edge, 110 to
    // the right, the line has risen 55, which gives (270, 295). The last target is only 40 from
    // the origin, and there the bubble is invisible.
    const struct {
        Vec2 target, place;
        int opacity;
    } rows[] = {{{160, 400}, {160, 370}, 255},
                {{1160, 740}, {270, 295}, 255},
                {{60, -1660}, {150, 50}, 255},
                {{200, 240}, {170, 240}, 0}};
    for (const auto& row : rows) {
        target->setPosition(row.target);
        seconds(1.5f);
        EXPECT_LT(bubble->getPosition().distance(row.place), 0.5f) << row.target.x;
        EXPECT_EQ(bubble->getOpacity(), row.opacity);
    }
}

TEST_F(OrbitDisplays, TheBubbleWarnsOfTheNextObstacleAlsoInTheFirstRunAfterALaunch) {
    for (const int seed : {1, 3, 5}) {
        settings.seed = static_cast<std::uint32_t>(seed);
        launchWith(
            "-progress_levelIndex 12 -progress_highestAvailableObstacleIndex 1 -progress_colliderObstaclesEnabled 1");
        // The first round looks at the run after the launch and the second at the one after a
        // restart; the planets are fetched again for each.
        for (const bool isFirst : {true, false}) {
            const auto& planets = running::model()->getPlanets();
            const auto next = std::ranges::find_if(planets, [](const auto& planet) {  // bands are never announced
                return planet->getObstacle() && planet->getObstacle()->getType() != ObstacleType::Collider;
            });
            ASSERT_NE(next, planets.end());
            EXPECT_EQ(running::model()->getObstacleManager()->getAnnouncedPlanet(), *next) << seed << isFirst;
            running::controller()->setGameHasEnded(true);
            running::controller()->restartGame();
        }
    }
}

}  // namespace vashtel
