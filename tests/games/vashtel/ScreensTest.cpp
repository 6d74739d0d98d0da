/*
 * Plays the game through its screens and compares what is on show with what has reached the store.
 * A test usually starts with launchWith, which puts the given keys into the store, then moves time
 * on with until, seconds or run().frames and finds or taps nodes by name. A plain launch() in the
 * middle of a test starts the game again on the same store, so what is expected after it must have
 * been saved and not just held in memory. Where a key holds a list, its first number says how many
 * numbers follow, and these are pairs of index and value.
 */
#include "engine/base/Dictionary.h"
#include "engine/input/InputDispatcher.h"
#include "engine/render/ShaderProgram.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/ContentLoader.h"
#include "tests/ErrorLines.h"
#include "tests/games/vashtel/OrbitScreens.h"
#include "vashtel/controller/Running.h"
#include "vashtel/model/characters/charactershelper.h"
#include "vashtel/model/obstacles/Obstacle.h"
#include "vashtel/model/obstacles/ObstacleManager.h"
#include "vashtel/model/pickups/Star.h"
#include "vashtel/model/planets/Planet.h"
#include "vashtel/model/themes/themeshelper.h"
#include "vashtel/model/wheel/FortuneWheelReward.h"
#include "vashtel/view/effects/OutlineShaderSprite.h"
#include "vashtel/view/prompts/notificationhelper.h"

#include <gmock/gmock.h>

#include <set>

namespace vashtel {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// The obstacle is handed to destroyToPieces as the cause of the crash, and the card on the game
// over screen then speaks of this very spike. ASSERT_TRUE in a void helper leaves the helper
// alone, not the test that called it, so after a failure here the test goes on and its own checks
// fail in turn.
struct OrbitGameOver : OrbitScreens {
    void crashIntoSpike() {
        Planet* planet = running::model()->getPlanetBySequence(1);
        ObstacleManager::placeObstacle(ObstacleType::StaticSpikes, planet);
        running::model()->getShip()->destroyToPieces(true, planet->getObstacle());
        ASSERT_TRUE(untilShown("gameOver"));
    }
};
// GoogleTest takes the name of a suite from its fixture, so a type of its own gives the shop and
// the menu a group that can be filtered by name, although neither adds anything to OrbitScreens.
struct OrbitShop : OrbitScreens {};
struct OrbitMenu : OrbitScreens {};

}  // namespace

// The score is divided by 50 and rounded up: 0 gives no coin, 1 and 50 give one, 51 gives two, and
// 1234 / 50 = 24.68 gives 25. The game is launched once for all rows, so the coins add up to 0, 1,
// 2, 4, 29 and 54.
TEST_F(OrbitGameOver, PaysACoinForEveryFiftyPointsBegunAlsoToAnImpatientPlayer) {
    const struct {
        int score, coins;
        bool waits;
    } runs[] = {{0, 0, true}, {1, 1, true}, {50, 1, true}, {51, 2, false}, {1234, 25, true}, {1234, 25, false}};
    launchWith("-progress_levelIndex 2");
    int total = 0;
    for (const auto& row : runs) {
        SCOPED_TRACE(row.score);
        running::scene()->addScoreEffect(row.score);
        loseRun();
        // After 2.7 seconds the label has to show the full sum. After 0.3 it may still be short of
        // it, so an impatient row looks at the store alone.
        seconds(row.waits ? 2.7f : 0.3f);
        total += row.coins;
        if (row.waits) {
            EXPECT_EQ(textOf("coinWidget/label"), std::to_string(total));
        }
        tap(centreOf(find("restartButton")));
        ASSERT_TRUE(until(isInRun, 1));
        // Read after the restart, so a tap that cuts the display short must not cost a coin.
        EXPECT_EQ(stored("coins_count"), total);
    }
    // One for each row, however quickly its screen was tapped away.
    EXPECT_EQ(stored("mission_timesPlayed"), 6);
}

TEST_F(OrbitGameOver, StartsTheNextRunByItselfUnlessItIsTouched) {
    launchWith("-progress_levelIndex 2");
    loseRun();
    EXPECT_TRUE(find("photo"));
    EXPECT_FALSE(find("helpButton"));
    // The two waits follow each other and pin the automatic restart to between 5.5 and 6.1 seconds
    // after the run was lost.
    EXPECT_FALSE(until(isInRun, 5.5f));
    EXPECT_TRUE(until(isInRun, 0.6f));
    tap(engine::Vec2(20, 300));  // nothing of the screen is left to hear it

    loseRun();
    // A touch two seconds in stops the countdown for good: the eight seconds after it reach far
    // beyond the 6.1 at which the run would have begun, and the button still works.
    seconds(2);
    tap(engine::Vec2(20, 300));
    EXPECT_FALSE(until(isInRun, 8));
    ASSERT_TRUE(tap("restartButton"));
    EXPECT_TRUE(until(isInRun, 1));
}

TEST_F(OrbitGameOver, WhatARunHasEarnedIsKeptBeforeItIsShown) {
    launchWith("-progress_levelIndex 7 -coins_count 3");
    // The run is worth 10 coins for its 480 points (480 / 50 = 9.6, rounded up) and one for the
    // star. The star's coin must be in the store a frame later, 3 + 1 = 4; the other ten are
    // looked for after the relaunch.
    running::model()->setCurrentPlanetSequence(2);
    running::scene()->addScoreEffect(480);
    muvex::EventDispatcher::dispatchEvent(Star::ON_STAR_PICKEDUP, running::model()->createStar());
    run().frame();
    EXPECT_EQ(stored("coins_count"), 4);
    running::model()->getShip()->destroyToPieces(true, nullptr);
    run().frame();
    // The best is counted in planets and not in points, hence 2 and not 480. It is read one frame
    // after the crash, before the screen is up, so a player who quits at that moment keeps it.
    EXPECT_EQ(stored("mission_bestScore7"), 2);
    ASSERT_TRUE(untilShown("gameOver"));
    launch();
    EXPECT_EQ(coins(), 4 + 10);
}

TEST_F(OrbitGameOver, ACoinPickedUpAfterTheLastPlanetIsKept) {
    launchWith("-progress_levelIndex 3 -coins_count 3");
    // The star arrives between the end of the game and the restart, with no frame in between, so
    // the coin must be credited without waiting for one and must survive the restart. Memory and
    // store are compared separately, since either could lag behind the other.
    running::controller()->setGameHasEnded(true);
    muvex::EventDispatcher::dispatchEvent(Star::ON_STAR_PICKEDUP, running::model()->createStar());
    running::controller()->restartGame();
    run().frame();
    EXPECT_EQ(coins(), 4);
    EXPECT_EQ(stored("coins_count"), 4);
}

TEST_F(OrbitGameOver, TheFirstFingerOfTheNextRunFliesTheShipAtOnce) {
    launchWith("-progress_levelIndex 7");
    loseRun();
    ASSERT_TRUE(tap("restartButton"));
    ASSERT_TRUE(until(isInRun, 1));
    // The finger comes down as soon as isInRun holds. Two frames later the power must be on, so a
    // screen that is still on its way out must not swallow this touch.
    run().press({60, 200});
    run().frames(2);
    EXPECT_TRUE(running::model()->getShip()->isPowerOn());
}

TEST_F(OrbitGameOver, TheFirstObstacleIsExplainedOnceAndTheGameWaitsForAButton) {
    launchWith("-progress_levelIndex 2");
    crashIntoSpike();
    // Seven seconds outlast the restart that an untouched game over makes by itself after about
    // six. The open card holds it back, and closing the card does not set it going again.
    EXPECT_FALSE(until(isInRun, 7));
    EXPECT_EQ(textOf("obstacleCard/title"), "Watch out for the spike in the center");
    ASSERT_TRUE(tap("closeButton"));
    EXPECT_FALSE(until(isInRun, 7));
    ASSERT_TRUE(tap("restartButton"));
    EXPECT_TRUE(until(isInRun, 1));

    // That the card was shown is remembered across launches. From then on it does not come up by
    // itself after a crash and has to be asked for with helpButton.
    launch();
    crashIntoSpike();
    EXPECT_FALSE(find("obstacleCard"));
    ASSERT_TRUE(tap("helpButton"));
    ASSERT_TRUE(tap("closeButton"));
    ASSERT_TRUE(tap("restartButton"));
    EXPECT_TRUE(until(isInRun, 1));
}

TEST_F(OrbitGameOver, ARunIsRecordedOnceAndEachLevelKeepsItsOwnBest) {
    // The four numbers give level 3 a best of 7 and level 4 a best of 1. Reaching planet 2 beats
    // the 1, so the crown appears and level 4 moves to 2, while level 3 must keep its 7.
    launchWith("-progress_levelIndex 4 -mission_bestScore 4 3 7 4 1");
    running::model()->setCurrentPlanetSequence(2);
    running::scene()->addScoreEffect(30);
    loseRun();
    EXPECT_TRUE(find("crown"));
    // Leaving for the themes and coming back ends the same run a second time. The planets passed
    // must still be 2 in all; a run recorded twice would make them 4.
    running::controller()->showThemeSelection();
    ASSERT_TRUE(tap("backButton"));  // which ends the game once more
    seconds(1);
    EXPECT_EQ(stored("mission_circlesPassed"), 2);
    EXPECT_EQ(stored("mission_bestScore4"), 2);
    EXPECT_EQ(stored("mission_bestScore3"), 7);
    EXPECT_TRUE(find("scoreLabel")) << "the displays are back";

    ASSERT_TRUE(tap("restartButton"));
    ASSERT_TRUE(until(isInRun));
    // This run ends without getting beyond the stored 2, so there is no crown and the best stays.
    loseRun();
    EXPECT_FALSE(find("crown"));
    EXPECT_EQ(stored("mission_bestScore4"), 2);
}

TEST_F(OrbitGameOver, EveryThirdInvitesToTheShopAndTheCrossHalvesOnlyThatInvitation) {
    launchWith("-progress_levelIndex 2");
    // The first two rounds are left untouched, so the next run starts by itself and until at the
    // top of the loop waits for it. The wait for the prompt ends at three seconds, well before
    // that restart.
    for (int game = 1; game <= 3; ++game) {
        ASSERT_TRUE(until(isInRun));
        loseRun();
        EXPECT_EQ(untilShown("prompt", 3), game == 3);
    }
    // Which of the two invitations comes is not fixed, so the label decides what is expected. Key
    // 6 belongs to themes and key 7 to characters. The cross stores 6 for the one on show, twice
    // the three games it took to appear, and leaves the other at 0, its untouched value.
    const bool theme = textOf("prompt/label") == "Get a new theme!";
    ASSERT_TRUE(tap("neverShowAgain"));
    EXPECT_EQ(stored("notification_frequency6"), theme ? 6 : 0);
    EXPECT_EQ(stored("notification_frequency7"), theme ? 0 : 6);

    ASSERT_TRUE(tap("restartButton"));
    ASSERT_TRUE(until(isInRun));
    // The fourth game over brings the invitation that was not sent away, so its button must lead
    // to the other panel.
    loseRun();
    ASSERT_TRUE(tap("promptButton"));  // the other one is still due
    EXPECT_TRUE(untilShown(theme ? "characterPanel" : "themePanel", 1));
}

TEST_F(OrbitGameOver, NobodyIsInvitedToBuyWhatHeHasAlready) {
    const std::string nothing = "(not shown)", theme = "Get a new theme!", character = "Get a new character!";
    // What is bought in one row stays so in the next.
    const std::pair<const char*, std::set<std::string>> rows[] = {
        {"", {nothing, theme, character}},
        {"-characters_isBought 18 1 1 2 1 3 1 4 1 5 1 6 1 7 1 8 1 9 1", {nothing, theme}},
        {"-themes_isBought9 20 2 1 3 1 4 1 5 1 6 1 7 1 8 1 9 1 10 1 11 1", {nothing}}};
    // The rows build on each other. 18 numbers are nine pairs and buy characters 1 to 9; 20 are
    // ten pairs and buy themes 2 to 11. In the third row both kinds are owned, so nothing is left
    // to offer.
    for (const auto& [bought, invitations] : rows) {
        launchWith(std::string("-progress_levelIndex 2 ") + bought);
        std::set<std::string> seen;
        // Counting up a game and calling tryShow takes the place of a lost run. Twenty rounds give
        // each permitted label room to turn up, and the set drops order and repeats. A prompt that
        // stays away counts too, as textOf then gives "(not shown)".
        for (int game = 1; game <= 20; ++game) {
            notificationhelper::getGameOverNotificationWidget()->increaseGameCount();
            notificationhelper::getGameOverNotificationWidget()->tryShow();
            seen.insert(textOf("prompt/label"));
            seconds(0.5f);
        }
        EXPECT_EQ(seen, invitations);
    }
}

TEST_F(OrbitGameOver, OfThumbsOnRestartAndTheShopTheFirstToLiftDecides) {
    launchWith("-progress_levelIndex 7");
    // The shop goes first because its round has to find its way back and restart, which gives the
    // second round a run to lose. The second round ends in a run already and skips that part.
    for (const bool wantsShop : {true, false}) {
        loseRun();
        call("prompt", "6");
        seconds(1);
        run().press(centreOf(find("restartButton")), 0);
        run().press(centreOf(find("promptButton")), 1);
        // Finger 0 rests on the restart and finger 1 on the theme invitation. The second one lifts
        // six frames after the first, while the first choice is being carried out, and must not
        // add its own.
        for (const int finger : {wantsShop ? 1 : 0, wantsShop ? 0 : 1}) {
            run().frames(6);
            run().release(finger);
        }
        EXPECT_EQ(untilShown("themePanel", 2), wantsShop);
        EXPECT_EQ(until(isInRun, 2), !wantsShop);
        if (!wantsShop) continue;
        ASSERT_TRUE(tap("backButton"));
        seconds(1);
        ASSERT_TRUE(tap("restartButton"));
        ASSERT_TRUE(until(isInRun));
    }
}

TEST_F(OrbitGameOver, WhoAsksForHelpDoesNotSendTheInvitationAway) {
    // The height is set before launchWith because the game is laid out at launch. Each height can
    // place the help button and the invitation differently.
    for (const int height : {960, 1386}) {
        settings.height = height;
        launchWith("-progress_levelIndex 7 -tutorial_firstGameOver 1");
        crashIntoSpike();
        call("prompt", "6");
        seconds(1);
        // The tap lands 10 and 12 units off the button's centre, as a thumb may. The stored 0 then
        // shows that it did not reach the cross of the invitation, which would have written 6.
        tap(centreOf(find("helpButton")) - engine::Vec2(10, 12));
        EXPECT_TRUE(untilShown("obstacleCard", 1)) << height;
        EXPECT_EQ(stored("notification_frequency6"), 0) << height;
    }
}

TEST_F(OrbitShop, ACharacterCostsItsPriceAndIsStillChosenAfterARestart) {
    launchWith("-coins_count 299");
    openMenu();
    // 299 coins pay for five themes at 50 each, which leaves 49, but the character below costs 300
    // and is one coin out of reach.
    EXPECT_EQ(textOf("storeButton/countCircle/label"), "5") << "five themes, and nobody";
    ASSERT_TRUE(tap("storeButton"));
    ASSERT_TRUE(tap("charactersButton"));
    seconds(1);
    EXPECT_TRUE(find("selectedBadge"));
    EXPECT_FALSE(find("buyButton"));
    drag({200, 216}, {110, 216}, 60);
    seconds(2);
    ASSERT_EQ(textOf("nameLabel"), "Droid");
    ASSERT_TRUE(tap("buyButton"));
    EXPECT_EQ(coins(), 299);

    // The 300th coin makes the sum equal to the price, which is enough and leaves 0. With nothing
    // affordable any more, the count on the store button has to vanish as well.
    running::model()->getCoinManager()->addCoin();
    ASSERT_TRUE(tap("buyButton"));
    EXPECT_EQ(stored("coins_count"), 0);
    seconds(1);
    EXPECT_TRUE(find("selectedBadge"));
    EXPECT_FALSE(find("storeButton/countCircle"));
    tap(engine::Vec2(160, 420));
    seconds(1);
    EXPECT_FALSE(find("characterPanel"));

    // Name, ownership and coins are read after a relaunch, so the purchase and the choice must
    // both have been saved.
    launch();
    EXPECT_EQ(charactershelper::getCurrentCharacter()->name, "Droid");
    EXPECT_TRUE(charactershelper::getCurrentCharacter()->bought);
    EXPECT_EQ(coins(), 0);
}

TEST_F(OrbitShop, NobodyIsBoughtInPassing) {
    launchWith("-coins_count 9000");
    running::controller()->showCharacterSelection();
    seconds(1);
    // This drag is far quicker than the one in the test above, so the row is still gliding when
    // the button turns up. Whom a tap would buy then is a matter of timing, so it must buy nobody;
    // the two seconds after it would reveal a late purchase.
    drag({200, 216}, {70, 216}, 4);
    ASSERT_TRUE(until([this] { return find("buyButton") != nullptr; }, 0.2f));
    const engine::Vec2 buyButton = centreOf(find("buyButton"));
    tap(buyButton);
    seconds(2);
    EXPECT_EQ(coins(), 9000);
    tap(engine::Vec2(160, 216));  // a touch that moves nothing keeps nobody from buying
    tap(buyButton);
    // Wherever the row came to rest, the character bought must be the one whose name is on show.
    EXPECT_EQ(charactershelper::getCurrentCharacter()->name, textOf("nameLabel"));
    EXPECT_LT(coins(), 9000);
}

TEST_F(OrbitShop, AThemeCostsFiftyAndOneAlwaysStaysActive) {
    launchWith("-coins_count 99");
    openMenu();
    ASSERT_TRUE(tap("storeButton"));
    ASSERT_TRUE(tap("themeBtn"));
    // Theme 0 is the only active one, so a tap cannot switch it off, and theme 5 is not owned, so
    // a tap cannot switch it on.
    for (const char* tile : {"theme0", "theme5"}) ASSERT_TRUE(tap(tile));
    EXPECT_THAT(themeshelper::getAllActive(), ElementsAre(0));
    // Once theme 1 is active too, theme 0 may go. The order matters: the other way round theme 0
    // would stay and both would be active.
    for (const char* tile : {"theme1", "theme0"}) ASSERT_TRUE(tap(tile));
    EXPECT_THAT(themeshelper::getAllActive(), ElementsAre(1));

    // The player does not choose which theme he gets, so the test reads its index back. 99 - 50
    // leaves 49, one coin short of the second purchase tried below.
    ASSERT_TRUE(tap("buyThemeButton"));
    const int bought = themeshelper::getCurrentPaletteIndex();
    EXPECT_TRUE(find("theme" + std::to_string(bought) + "/checkmark"));
    tap(centreOf(find("buyThemeButton")) - engine::Vec2(0, 18));  // a thumb needs more than the box
    EXPECT_EQ(textOf("message/label"), "Not enough coins");
    ASSERT_TRUE(tap("backButton"));
    EXPECT_EQ(themeshelper::getCurrentPaletteIndex(), bought);

    launch();
    EXPECT_EQ(coins(), 49);
    // Both lists come in ascending order. Themes 0 and 1 are owned from the start, so the bought
    // one has a higher index and stands last.
    EXPECT_THAT(themeshelper::getAllBought(), ElementsAre(0, 1, bought));
    EXPECT_THAT(themeshelper::getAllActive(), ElementsAre(1, bought));
}

TEST_F(OrbitShop, ASurpriseThemeIsFreeAndPlayGoesOnByItself) {
    launchWith("-progress_levelIndex 5 -coins_count 70");
    running::controller()->setGamePaused(true);
    // The index -1 names no theme, so the one that was given is read back from the current
    // palette.
    running::controller()->showReward(FortuneWheelReward::create(FortuneWheelReward::Kind::Gift, -1, nullptr));
    // Together with the last check this places the start of the run between 8.2 and 8.7 seconds.
    // The prize is compared in between, while it is still on show.
    EXPECT_FALSE(until(isInRun, 8.2f));
    EXPECT_THAT(themeshelper::getAllBought(), ElementsAre(0, 1, themeshelper::getCurrentPaletteIndex()));
    EXPECT_EQ(coins(), 70);
    EXPECT_TRUE(until(isInRun, 0.5f));
}

TEST_F(OrbitShop, AHurriedWinnerSeesHisPrizeAtOnceAndGoesOnByTheButton) {
    const engine::Vec2 corner(20, 460);
    launchWith("-progress_levelIndex 3");
    running::controller()->setGameHasEnded(true);  // with the ship at rest on the wheel
    ASSERT_TRUE(untilShown("levelAdvance"));
    // At 0.6 seconds the prize has not been revealed. The first tap reveals it at once; the second
    // must do nothing, so that one tap too many does not carry the player past his prize.
    seconds(0.6f);
    EXPECT_FALSE(find("prizeName"));
    tap(corner);
    EXPECT_TRUE(find("prizeName"));
    tap(corner);
    EXPECT_FALSE(until(isInRun, 1));
    ASSERT_TRUE(tap("nextLevelButton"));
    EXPECT_TRUE(until(isInRun, 0.5f));
}

TEST_F(OrbitMenu, PlayStartsAMissionTheFirstTimeAndThenOffersModesForTheirPrices) {
    // 749 is one coin short of the 750 that the Cannons cost, so a single addCoin turns the
    // refusal into a purchase and leaves 0.
    launchWith("-progress_levelIndex 2 -coins_count 749");
    openMenu();
    ASSERT_TRUE(tap("playButton"));
    ASSERT_TRUE(until(isInRun, 2));
    openMenu();
    ASSERT_TRUE(tap("playButton"));
    ASSERT_TRUE(tap("buyCannons"));
    EXPECT_EQ(textOf("message/label"), "Not enough coins");
    running::model()->getCoinManager()->addCoin();
    ASSERT_TRUE(tap("buyCannons"));
    EXPECT_EQ(stored("coins_count"), 0);
    tap(engine::Vec2(160, 440));
    seconds(1);
    EXPECT_FALSE(find("modeSelection"));

    // After a relaunch the bought mode is started by its plain name, while the race still carries
    // a buy button. The button named Cannons leads to GameMode::Gravity.
    launch();
    openMenu();
    ASSERT_TRUE(tap("playButton"));
    EXPECT_TRUE(untilShown("buyRace"));
    ASSERT_TRUE(tap("Cannons"));
    ASSERT_TRUE(until(isInRun, 2));
    EXPECT_EQ(running::model()->getGameMode(), GameMode::Gravity);
}

TEST_F(OrbitMenu, ADoubleTapOnPlayBuysNothingAndClosesNothing) {
    launchWith("-progress_levelIndex 9 -coins_count 5000 -lifecycle_firstTimeSelectMode 0");
    openMenu();
    // The first tap opens the choice of modes, and the others fall on the same spot while it comes
    // up. 5000 coins would pay for a mode, so an unchanged sum means that no tap bought one, not
    // that money was short.
    for (int taps = 0; taps < 4; ++taps) {
        tap(engine::Vec2(160, 240));
        run().frames(7);
    }
    seconds(1);
    EXPECT_TRUE(find("buyCannons"));
    EXPECT_EQ(coins(), 5000);
    back();
    EXPECT_TRUE(untilGone("modeSelection", 1));
    EXPECT_TRUE(find("menu"));
}

TEST_F(OrbitMenu, ADialInTheCornerPausesAndNeverSteers) {
    launchWith("-progress_levelIndex 9");
    // The finger lands 20 units off the centre both ways, which is still on the dial. While it is
    // held the dial keeps it from the ship, and the release opens the pause.
    run().press(centreOf(find("pauseDial")) - engine::Vec2(20, 20));
    seconds(0.2f);
    EXPECT_FALSE(running::model()->getShip()->isPowerOn());
    run().release();
    ASSERT_TRUE(untilShown("pause", 0.1f));
    EXPECT_FALSE(find("pauseDial"));
    ASSERT_TRUE(tap("resumeButton"));
    ASSERT_TRUE(until(isInRun));
    EXPECT_TRUE(find("pauseDial"));
    loseRun();
    EXPECT_FALSE(find("pauseDial")) << "there is nothing to pause";
}

TEST_F(OrbitMenu, OnlyASecondFingerMayComeDownBesideTheButton) {
    launchWith("-progress_levelIndex 1");
    const engine::Vec2 button = centreOf(find("powerButton"));
    // Where the first finger came down decides: it started beside the button, so sliding onto it
    // does not switch the power on.
    run().press({60, 120});
    run().move(button, 10);
    seconds(0.2f);
    EXPECT_FALSE(running::model()->getShip()->isPowerOn());
    run().release();
    // With one finger on the button, the very spot that did nothing before counts for a second
    // finger and makes the planets advance.
    run().press(button);
    run().press({60, 120}, 1);
    seconds(0.2f);
    EXPECT_TRUE(running::model()->isForceAdvancePlanets());
}

TEST_F(OrbitMenu, WhoPressesBackWhileThePauseStillFadesFindsItAgain) {
    launchWith("-progress_levelIndex 7");
    openPause();
    ASSERT_TRUE(tap("resumeButton"));
    seconds(0.4f);
    // Back comes while the pause is fading and the run has not gone on yet, so the pause has to
    // return. The last check waits another second for a pause that might come up late.
    back();
    ASSERT_FALSE(until(isInRun, 2));
    ASSERT_TRUE(tap("resumeButton"));
    EXPECT_TRUE(until(isInRun, 2));
    EXPECT_FALSE(untilShown("pause", 1));
}

TEST_F(OrbitMenu, StatsShowTheBestOfAllLevelsAndNothingOfLockedModes) {
    launchWith(
        "-progress_levelIndex 4 -mission_bestScore 8 0 140 2 6 3 8 4 1 -race_timesPlayed 9 -timed_enabled 1 "
        "-timed_bestCombo "
        "12");
    openMenu();
    turnPage();
    EXPECT_EQ(textOf("Mission0"), "8");
    EXPECT_EQ(textOf("Race1"), "-");
    EXPECT_EQ(textOf("Timelapse3"), "12");
}

TEST_F(OrbitMenu, ADebuggersResetTakesNothingThatWasEarned) {
    launchWith("-progress_levelIndex 4 -coins_count 50 -themes_isBought9 6 2 1 5 1 7 1 -themes_isActive9 2 5 1");
    openMenu();
    // The reset button is two pages on, and the loop of drags further down goes the same two pages
    // back to reach playButton.
    for (int page = 0; page < 2; ++page) turnPage();
    ASSERT_TRUE(tap("resetButton"));
    EXPECT_THAT(themeshelper::getAllBought(), ElementsAre(0, 1, 2, 5, 7));
    // A theme bought after the reset must join the old ones in the store, 2, 5 and 7, and not
    // start a new list. It also becomes active beside 5.
    running::model()->getCoinManager()->buyTheme(3, false);
    for (int page = 0; page < 2; ++page) {
        drag({60, 200}, {300, 200});
        seconds(1);
    }
    ASSERT_TRUE(tap("playButton") && until(isInRun, 2));
    openPause();
    EXPECT_TRUE(find("homeButton")) << "nothing else leads to the menu";
    launch();
    EXPECT_THAT(themeshelper::getAllBought(), ElementsAre(0, 1, 2, 3, 5, 7));
    EXPECT_THAT(themeshelper::getAllActive(), ElementsAre(3, 5));
    EXPECT_EQ(bar()->getLevelIndex(), 4);
}

TEST_F(OrbitMenu, PauseOffersSettingsAndTheHelpOfEveryObstacleMet) {
    // With 2 as the highest obstacle met the help has three pages: how to fly, then two kinds of
    // spikes. The first has no way back, and nextButton on the last closes the help.
    launchWith("-progress_levelIndex 99 -progress_highestAvailableObstacleIndex 2");
    openPause();
    ASSERT_TRUE(tap("settingsButton"));
    seconds(1);
    ASSERT_TRUE(tap("musicButton"));
    EXPECT_TRUE(muvex::audiohelper::ismusicmuted());
    EXPECT_FALSE(muvex::audiohelper::issfxmuted());

    ASSERT_TRUE(tap("helpButton"));
    EXPECT_FALSE(find("previousButton"));
    for (const char* title :
         {"Hold your finger to apply force", "Watch out for the spikes", "Watch out for the spike in the center"}) {
        EXPECT_EQ(textOf("help/title"), title);
        ASSERT_TRUE(tap("nextButton"));
    }
    seconds(1);
    EXPECT_FALSE(find("help"));
    EXPECT_FALSE(find("juiceBar")) << "it would lie under the gear";
    ASSERT_TRUE(tap("resumeButton"));
    ASSERT_TRUE(until(isInRun, 2));
    EXPECT_FALSE(find("pause"));
    EXPECT_TRUE(find("juiceBar"));
}

TEST_F(OrbitMenu, NoRunGoesOnBehindTheHelpThatAnotherFingerOpens) {
    launchWith("-progress_levelIndex 7");
    openPause();
    ASSERT_TRUE(tap("settingsButton"));
    seconds(1);
    // Finger 0 holds resume and finger 1 holds help. Help lifts first, so when resume lifts six
    // frames later it lies behind the open help and must not set the run going.
    run().press(centreOf(find("resumeButton")), 0);
    run().press(centreOf(find("helpButton")), 1);
    for (const int finger : {1, 0}) {
        run().frames(6);
        run().release(finger);
    }
    EXPECT_TRUE(untilShown("help", 1));
    EXPECT_FALSE(until(isInRun, 2));
}

TEST_F(OrbitMenu, ThePauseGoesOnWithTheRunOrStartsAnother) {
    launchWith("-progress_levelIndex 4");
    // The first element names std::pair, which fixes the type for the braces after it. The score
    // carries over between the rounds: 30 is kept by the resume, then raised to 60 and taken back
    // to 0 by the restart.
    for (const auto& [button, score] : {std::pair{"resumeButton", 30}, {"restartButton", 0}}) {
        running::scene()->addScoreEffect(30);
        openPause();
        EXPECT_FALSE(find("juiceBar"));
        ASSERT_TRUE(tap(button));
        seconds(1.5f);
        EXPECT_TRUE(isInRun() && find("juiceBar") && !find("pause")) << button;
        EXPECT_EQ(running::scene()->getScore(), score) << button;
    }
}

TEST_F(OrbitShop, APortraitGetsItsRimAgainWhenTheRendererIsMadeAnew) {
    launchWith("");
    auto* portrait = OutlineShaderSprite::create(muvex::ContentLoader::loadTexture("square64x64.png"));
    running::scene()->addChild(portrait);
    // Holding the old state keeps its memory in use. If it were freed, the new state could be
    // given the same address and the comparison below would fail although the state was replaced.
    const engine::RefPtr<engine::ProgramState> lost = portrait->getProgramState();
    engine::InputDispatcher::get().dispatchCustom("gl_context_recreated");
    ASSERT_TRUE(portrait->getProgramState());
    EXPECT_NE(portrait->getProgramState(), lost.get());
}

TEST_F(OrbitMenu, SoundAndMusicStayAsTheyWereSwitched) {
    using muvex::audiohelper;
    const struct {
        const char* button;
        bool soundMuted, musicMuted;
    } steps[] = {{"musicButton", false, true}, {"soundButton", true, true}, {"musicButton", true, false}};
    launchWith("-progress_levelIndex 2");
    for (const auto& step : steps) {
        openPause();
        ASSERT_TRUE(tap("settingsButton"));
        seconds(1);
        ASSERT_TRUE(tap(step.button));
        launch();
        EXPECT_EQ(audiohelper::issfxmuted(), step.soundMuted);
        EXPECT_EQ(audiohelper::ismusicmuted(), step.musicMuted);
    }
    // Muting and unmuting must leave the volume itself alone.
    EXPECT_FLOAT_EQ(audiohelper::setmusic()->getvolume(), 0.25f);
}

TEST_F(OrbitMenu, EveryKindOfObstacleHasACardThatSaysSomething) {
    launchWith("-progress_levelIndex 2");
    // The loop includes its upper bound and relies on OrbitingSpikeBall being the last kind; one
    // declared after it would not be looked at.
    for (int type = 0; type <= static_cast<int>(ObstacleType::OrbitingSpikeBall); ++type) {
        running::controller()->showObstacleTutorial(static_cast<ObstacleType>(type));
        EXPECT_TRUE(untilShown("obstacleCard/title", 1)) << type;
        ASSERT_TRUE(tap("closeButton"));
        EXPECT_TRUE(untilGone("obstacleCard", 1)) << type;
    }
}

TEST_F(OrbitMenu, TheBandOfSpikesOnItsCardWalksOnAndNeverGrowsBeyondSix) {
    launchWith("-progress_levelIndex 2");
    running::controller()->showObstacleTutorial(static_cast<ObstacleType>(3));
    ASSERT_TRUE(untilShown("obstacleCard/spike", 1));
    // The spikes come and go while the card is open, so the test holds on to their parent and
    // looks up the first spike anew each time.
    const engine::Node* drawing = find("obstacleCard/spike")->getParent();
    engine::Vec2 tail;
    for (int look = 0; look < 4; ++look) {
        seconds(1.6f);
        const auto count = std::ranges::count_if(drawing->getChildren(),
                                                 [](const auto& child) { return child->getName() == "spike"; });
        EXPECT_GE(count, 5);
        EXPECT_LE(count, 6);
        // exchange stores the new position and hands back the one before it, so each look is
        // compared with the last one, 1.6 seconds earlier. The first look is compared with a
        // default Vec2.
        const engine::Vec2 before = std::exchange(tail, find("obstacleCard/spike")->getPosition());
        EXPECT_NE(before, tail);
    }
}

TEST_F(OrbitMenu, ButtonsForOutsideServicesAreThereOnlyWithTheirPages) {
    // The round without pages has to come first, since nothing here takes the file away again once
    // it is written.
    for (const bool hasPages : {false, true}) {
        SCOPED_TRACE(hasPages);
        const auto expectButtons = [&](std::initializer_list<const char*> names) {
            seconds(1);
            for (const char* name : names) EXPECT_EQ(find(name) != nullptr, hasPages) << name;
        };
        if (hasPages) {
            writeBesideStore("services.txt",
                             "services\n-SharePage http://127.0.0.1/share\n-LeaderboardPage http://127.0.0.1/best\n"
                             "-StorePage http://127.0.0.1/store\n");
        }
        launchWith("-progress_levelIndex 2 -lifecycle_firstTimeSelectMode 0");
        running::controller()->showReward(FortuneWheelReward::create(FortuneWheelReward::Kind::Gift, -1, nullptr));
        expectButtons({"reviewButton", "shareButton"});
        if (hasPages) {
            // Set up right before the tap, so that it counts just the line which this tap writes
            // on opening the page.
            const LogLines opened("http://127.0.0.1/store");
            EXPECT_TRUE(tap("reviewButton"));
            EXPECT_EQ(opened.size(), 1u);
        }
        ASSERT_TRUE(tap("nextLevelButton"));
        seconds(1);

        loseRun();
        expectButtons({"shareButton"});
        ASSERT_TRUE(until(isInRun, 8));

        openMenu();
        ASSERT_TRUE(tap("playButton"));
        expectButtons({"modeLeaderboardButton"});
        tap(engine::Vec2(160, 440));
        seconds(1);
        turnPage();
        expectButtons({"leaderboardButton", "shareButton"});
    }
}

// Cuts a file to the first half of its bytes and starts the game on it. The first launch is there
// to read the whole file; provide then puts the half in its place, and forgive keeps the expected
// error from failing the test. Character selection is opened so that the file's users on that
// screen run too, and still one line is all that may be logged.
struct OrbitCutFile : OrbitScreens {
    void expectOneLineForHalfOf(const char* file) {
        launchWith("-progress_levelIndex 2");
        const engine::Bytes whole = engine::Files::get().readBytes(file);
        provide(file, std::string(whole.begin(), whole.begin() + std::ssize(whole) / 2));
        forgive(file);
        launch();
        running::controller()->showCharacterSelection();
        seconds(1);
        EXPECT_THAT(errors(), ElementsAre(HasSubstr(file)));
    }
};

TEST_F(OrbitCutFile, MusicCostsOneLine) { expectOneLineForHalfOf("audio/music.mp3"); }
TEST_F(OrbitCutFile, AShaderCostsOneLine) { expectOneLineForHalfOf("shaders/outline.fsh"); }

TEST_F(OrbitMenu, APauseLeadsOnlyBackToTheLessonWhichDoesWithoutDisplays) {
    // With nothing stored the game opens in the first lesson, where there is no menu to go home
    // to. The lesson's message makes way for the pause and comes back with the run.
    launch();
    openPause();
    EXPECT_FALSE(find("homeButton") || find("message"));
    ASSERT_TRUE(tap("resumeButton"));
    ASSERT_TRUE(until(isInRun, 2));
    EXPECT_TRUE(find("message"));
    EXPECT_FALSE(find("scoreLabel") || find("pauseDial"));
}

TEST_F(OrbitMenu, AStoredValueThatMakesNoSenseGetsOneLineAndStaysAsItIs) {
    const struct {
        const char* key;
        const char* value;
    } rows[] = {{"progress_levelIndex", "-3"},
                {"progress_levelIndex", "2147483647"},
                {"coins_count", "-1"},
                {"characters_selectedIndex", "11"},
                {"coins_count", "many"},
                {"notification_frequency6", "-5"},
                {"progress_highestAvailableObstacleIndex", "2000000000"}};
    forgive("The stored");
    // The first launch writes sensible values and the second starts on them, so that stored() has
    // something to give back after each row.
    launchWith("-progress_levelIndex 3");
    launch();
    for (const auto& row : rows) {
        SCOPED_TRACE(row.key);
        const int before = stored(row.key);
        // Errors pile up over the rows, so each row counts from what was there before. The
        // ASSERT_EQ on the size also guarantees that back() has an element.
        const auto lines = errors().size();
        engine::KeyValueStore::get().setString(row.key, row.value);
        launch();
        // Opening the help gives more code the chance to use the bad value; even then it must not
        // be reported a second time.
        running::controller()->showHelp({}, GameMode::Mission);
        seconds(1);
        ASSERT_EQ(errors().size(), lines + 1);
        EXPECT_THAT(errors().back(), HasSubstr(row.key));
        EXPECT_EQ(engine::KeyValueStore::get().getString(row.key), row.value);
        // Puts the old value back, or the next launch would report this row's key as well and the
        // count would be off by one.
        engine::KeyValueStore::get().setInt(row.key, before);
    }
}

}  // namespace vashtel
