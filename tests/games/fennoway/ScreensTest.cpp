/*
 * Plays the screens around the block game from the outside: taps, swipes, passing time and
 * developer calls go in, and labels, messages, colours and stored values are compared. A test that
 * needs a certain cascade lays out the board and shifts one shape; one that needs an end sets the
 * clock to zero and waits for the continue button of the result. What is stored outlives another
 * start, so some tests start again to see what was kept. Many steps depend on timing, because
 * buttons answer only once their screen has come in, and some tests tap in just that gap.
 */
#include "engine/files/Files.h"
#include "engine/files/KeyValueStore.h"
#include "engine/services/Ads.h"
#include "muvex/audio/audiohelper.h"
#include "tests/games/fennoway/DropGame.h"

namespace {

using engine::KeyValueStore;

struct Screens : DropGame {
    std::string message() const { return controller()->getNotifications().getCurrentText(); }
    void runOutOfTime() { ASSERT_TRUE(call("secondsLeft", "0")); }
    // Needs the pause to be open already, since the abort button belongs to it.
    void giveUp() {
        press("abortButton");
        press("yesButton");
        seconds(1);
    }
};

TEST_F(Screens, TheTutorialWaitsForTheRightMoveAndIsOverOnlyAtItsEnd) {
    ASSERT_TRUE(start());
    ASSERT_TRUE(pilot.leaveMenu());
    seconds(5);
    EXPECT_NE(textOf("time"), "1:00") << "the lesson is part of the first minute";
    EXPECT_EQ(message(), "Move shape in position");

    pilot.shift({5, 4}, -1);  // not its turn yet
    pilot.swipeDown();
    pilot.shift({2, 3}, -1);  // the wrong way: nothing falls
    // The gap at columns 3 and 4 is still open, so none of the three wrong moves has changed the
    // board.
    EXPECT_EQ(row(3), "###..###");
    EXPECT_EQ(row(4), "###..###");
    EXPECT_TRUE(layer()->isInputEnabled());
    pilot.shift({1, 3}, 2);
    EXPECT_EQ(message(), "Great!");

    // Given up with a message still waiting.
    ASSERT_TRUE(pilot.untilItsTurn());
    controller()->showNotification("Waiting", 0);
    // A second in the background brings up the pause, whose button giveUp presses next.
    run().background(1);
    giveUp();
    seconds(1);
    EXPECT_FALSE(find("notification") || find("hand"));

    ASSERT_TRUE(pilot.leaveMenu());
    ASSERT_TRUE(pilot.playTutorial());
    EXPECT_EQ(message(), "Wonderful!");
    seconds(2.5f);
    EXPECT_EQ(message(), "Fill the lines!");
    ASSERT_TRUE(pilot.untilItsTurn());
    const engine::Vec2 words = centreOf(find("notification/text"));
    drag(words, words - engine::Vec2(0, 60));
    EXPECT_FALSE(layer()->isInputEnabled()) << "a swipe that begins on the message drops the shapes, too";
    ASSERT_TRUE(start());
    ASSERT_TRUE(pilot.leaveMenu());
    // The finished tutorial is remembered over the restart: the clock shows the 3:00 of a full
    // game and no longer the lesson's single minute.
    EXPECT_EQ(textOf("time"), "3:00");
    EXPECT_GE(layer()->getShapes().size(), 6u);
}

TEST_F(Screens, TheLessonFollowsDayAndNightAndAsksForNothingOnceItsMinuteIsUp) {
    ASSERT_TRUE(start());
    ASSERT_TRUE(pilot.leaveMenu());
    seconds(2);
    // This shape is not the one the lesson asks for, so it is paled, while the one at (1, 3) keeps
    // its full colour.
    const auto* other = layer()->getShapeAt({0, 0});
    // The button switches between the two modes, so the order counts: the first round goes from
    // day to night and the second back again.
    for (const auto& palette : {fennoway::NIGHT, fennoway::DAY}) {
        ASSERT_TRUE(tap("pauseIcon"));
        press("nightModeButton");
        press("resumeButton");
        seconds(1);
        const auto paled = fennoway::blend(other->color.color, palette.tile, 0.55f);
        EXPECT_EQ(layer()->getBlockAt({0, 0})->getColor(), paled);
        EXPECT_EQ(layer()->getBlockAt({1, 3})->getColor(), layer()->getShapeAt({1, 3})->color.color);
    }

    runOutOfTime();
    ASSERT_TRUE(until([] { return layer()->isEnding(); }));
    seconds(0.3f);
    // With the minute over, the message is gone, the hand is invisible and the paled shape has its
    // own colour back.
    EXPECT_EQ(message(), "");
    EXPECT_EQ(find("hand")->getOpacity(), 0);
    EXPECT_EQ(layer()->getBlockAt({0, 0})->getColor(), other->color.color);
}

TEST_F(Screens, TwoThumbsInThePauseOpenOneScreen) {
    for (const auto& [first, second] : {std::pair("helpButton", "abortButton"), {"abortButton", "helpButton"}}) {
        startAGame();
        ASSERT_TRUE(tap("pauseIcon"));
        seconds(1);
        run().press(centreOf(find(first)), 1);
        run().press(centreOf(find(second)), 2);
        run().release(1);
        run().release(2);
        seconds(1);
        // Comparing two truth values with NE means that exactly one of the screens is open,
        // neither both nor none.
        EXPECT_NE(find("tutorial1") != nullptr, find("abortConfirmation") != nullptr) << first;
    }
}

TEST_F(Screens, WhoGivesUpWithADoubleTapIsInTheMenu) {
    startAGame();
    ASSERT_TRUE(tap("pauseIcon"));
    press("abortButton");
    seconds(1);
    // The place is read once, because by the second tap the button itself may be gone.
    const engine::Vec2 yes = centreOf(find("yesButton"));
    for (int taps = 0; taps < 2; ++taps) tap(yes);
    seconds(1);
    EXPECT_TRUE(find("menu"));
    EXPECT_TRUE(pilot.leaveMenu());
}

TEST_F(Screens, TheBackKeyDoesNotReachThePauseUnderAPageThatComesIn) {
    startAGame();
    ASSERT_TRUE(tap("pauseIcon"));
    seconds(1);
    tap(centreOf(find("helpButton")));
    // Ten frames are too few for the page to have come in. The back key pressed now must leave the
    // pause beneath it standing.
    run().frames(10);
    back();
    seconds(1);
    EXPECT_TRUE(find("paused"));
}

TEST_F(Screens, TheClockRemindsStandsStillUnderOverlaysAndEndsTheGame) {
    startAGame();
    ASSERT_TRUE(tap("pauseIcon"));
    const std::string atPause = textOf("time");
    press("helpButton");
    // Goes through all five pages; the last button leads back to the pause, and the clock must not
    // have moved meanwhile.
    for (int page = 1; page <= 5; ++page) {
        press("tutorial" + std::to_string(page) + "/nextButton");
    }
    seconds(3);
    EXPECT_FALSE(find("nextButton"));
    EXPECT_EQ(textOf("time"), atPause);
    press("abortButton");
    press("noButton");
    press("resumeButton");

    ASSERT_TRUE(until([] { return shows("2 minutes left!"); }, 61));
    EXPECT_EQ(textOf("time"), "2:00");
    // This takes the clock from 2:00 to just under 1:30, where its colour has changed.
    seconds(30.5f);
    EXPECT_EQ(find("time")->getColor(), fennoway::rgb(0xF5813C));
    ASSERT_TRUE(until([] { return shows("30 seconds left!"); }, 61));
    seconds(30.5f);
    EXPECT_EQ(textOf("time"), "0:00");
    // The clock shows 0:00 a moment before the end begins; a second later the end is announced.
    EXPECT_FALSE(layer()->isEnding());
    seconds(1);
    EXPECT_TRUE(shows("TIME'S UP"));

    // Going to the background normally opens the pause. After the end it must not, or it would lie
    // over the result.
    run().background(1);
    seconds(2);
    EXPECT_FALSE(find("resumeButton"));
    EXPECT_EQ(textOf("heading"), "Time's Up");
}

TEST_F(Screens, ATapWhileThingsFallOpensNothing) {
    startAGame();
    for (const auto& [icon, screen] : {std::pair("pauseIcon", "paused"), {"helpIcon", "tutorial1"}}) {
        lay({".z......", ".a......", ".abbccdd"});
        // z moves to column 0 and falls two cells, which completes the bottom row as "zabbccdd".
        // The icons are tapped while that is going on.
        pilot.shift({1, 2}, -1);
        ASSERT_FALSE(layer()->isInputEnabled());
        tap(centreOf(find(icon)));
        ASSERT_TRUE(pilot.untilItsTurn());
        seconds(0.5f);
        EXPECT_FALSE(find(screen));
    }
    EXPECT_TRUE(tap("helpIcon") && untilShown("tutorial1"));
}

TEST_F(Screens, TheSwellingScoreNeverReachesTheButtons) {
    startAGame();
    const float button = find("helpIcon")->getBoundingBox().getMinX();
    for (int points : {90, 2000, 9000, 400, 95'000}) {
        float largest = 0;
        layer()->addScore(points);
        // The limit is checked in each frame, as the largest size lasts only a moment. The check
        // for more than 1.05 afterwards makes sure that the score did swell at all.
        for (int frame = 0; frame < 150; ++frame) {
            run().frame();
            largest = std::max(largest, find("score")->getScale());
            ASSERT_LT(find("score")->getBoundingBox().getMaxX(), button);
        }
        EXPECT_GT(largest, 1.05f) << points;
        EXPECT_EQ(find("score")->getScale(), 1);
    }
}

TEST_F(Screens, ACascadeThatOutlastsTheClockStillCounts) {
    startAGame();
    lay({".z.k....", ".z.k....", ".aakkchh", ".dd.ffgg"});
    // The time is up before the move is made. z then falls to column 0 and completes the second
    // row from below, "zaakkchh". What is left of k drops into the gap at column 3 and completes
    // the bottom row, "zddkffgg". Two rows one after the other give the x2.
    runOutOfTime();
    pilot.shift({1, 2}, -1);
    ASSERT_TRUE(untilShown("continueButton"));
    seconds(2);
    EXPECT_EQ(textOf("scoreValue"), "450");
    EXPECT_EQ(textOf("comboValue"), "x2");
}

TEST_F(Screens, AGameThatRunsOutOfRoomBehindThePauseScreenWaitsForThePlayer) {
    startAGame();
    Rows tower(15, "aaaaaaa.");
    tower[14] = "aaaaaa..";
    tower[10] = "aaaaaab.";
    lay(tower);
    // b moves to column 7 and falls to the bottom, where column 6 is still open. No row gets full,
    // so the tower keeps its fifteen rows and the room is used up.
    pilot.shift({6, 4}, 1);
    run().background(1);
    // The end is announced behind the pause, but the result must hold back until the player
    // resumes.
    seconds(5);
    EXPECT_TRUE(shows("OUT OF ROOM"));
    EXPECT_FALSE(find("continueButton"));
    press("resumeButton");
    ASSERT_TRUE(untilShown("continueButton"));
    EXPECT_EQ(textOf("heading"), "Out Of Room");
}

TEST_F(Screens, OnlyAHigherScoreIsARecordAndTheChestComesOnce) {
    startAGame();
    const auto finishWith = [&](int points) {
        layer()->addScore(points);
        runOutOfTime();
        ASSERT_TRUE(untilShown("continueButton"));
    };
    finishWith(500);
    EXPECT_TRUE(find("newRecordStart"));
    EXPECT_EQ(KeyValueStore::get().getInt("BestScoreX"), 500);
    press("chest");
    EXPECT_TRUE(layer()->isNightModeEnabled());
    EXPECT_EQ(message(), "Night Mode Activated!");

    startAGame();
    EXPECT_FALSE(layer()->isNightModeEnabled());
    // Neither the same score nor a lower one is a record, so the best stays at 500.
    for (int points : {500, 20}) {
        finishWith(points);
        EXPECT_FALSE(find("newRecordStart") || find("chest"));
        EXPECT_EQ(textOf("bestScoreValue"), "500");
        press("continueButton");
        seconds(1);
        EXPECT_EQ(textOf("score"), "0");
    }
    // Two calls of startAGame and two presses of the continue button make four games.
    EXPECT_EQ(KeyValueStore::get().getInt("GameStartCount"), 4);
}

TEST_F(Screens, RowsThatGoAfterTheLastWordsAreKeptAtOnce) {
    startAGame();
    lay({".z.k....", ".z.k....", ".aakkchh", ".dd.ffgg"});
    // Takes off exactly what is left, so the clock stands at zero when the shape is moved.
    layer()->getClock().addRemainingTimeSeconds(-layer()->getClock().getRemainingSeconds());
    pilot.shift({1, 2}, -1);
    run().afterEachFrame([](double) {
        // Until the end begins the stored values must still be 0; from then on they must match the
        // score in the very frame it changes, so that quitting in the middle of the cascade would
        // lose nothing.
        const fennoway::Score now = layer()->isEnding() ? layer()->getScore() : fennoway::Score();
        EXPECT_EQ(KeyValueStore::get().getInt("BestScoreX", 0), now.getPoints());
        EXPECT_EQ(KeyValueStore::get().getInt("BestComboX", 0), now.getHighestStreakIndex());
    });
    EXPECT_TRUE(untilShown("continueButton"));
    // Takes the check away again, so that it does not go on running after the result has come.
    run().afterEachFrame({});
    EXPECT_EQ(layer()->getScore().getPoints(), 450);
}

TEST_F(Screens, AResultShownByItselfIsMeasuredByTheStoredBest) {
    ASSERT_TRUE(start());
    KeyValueStore::get().setInt("BestScoreX", 5000);
    ASSERT_TRUE(untilShown("playButton"));
    // Hides each rosette it has counted, so that find comes to the next one and the loop ends.
    const auto rosettes = [this](const std::string& score) {
        EXPECT_TRUE(call("result", score) && untilShown("continueButton"));
        int shown = 0;
        while (engine::Node* rosette = find("newRecordStart")) rosette->setVisible(false), ++shown;
        return shown;
    };
    EXPECT_EQ(rosettes("100"), 0);
    EXPECT_EQ(rosettes("7000"), 1);
    // The result before has stored 7000 as the new best, so the same score is no record any more.
    EXPECT_EQ(rosettes("7000"), 0);
}

TEST_F(Screens, AnAdvertisementComesAfterAGameButAtMostOnceAMinute) {
    struct Counter : engine::AdsListener {
        // A request counts when it fails, and only under the name that belongs to a finished game.
        void onAdFailed(const std::string& name, const std::string&) override { asked += name == "level_complete"; }
        int asked = 0;
    } counter;
    startAGame();
    engine::Ads::get().setListener(&counter);
    std::vector<int> asked;
    // The second game ends only seconds after the first advertisement and must not ask for
    // another; the third lasts a full minute and may ask again.
    for (float playFor : {0, 5, 60}) {
        seconds(playFor);
        runOutOfTime();
        ASSERT_TRUE(untilShown("continueButton"));
        seconds(3);
        // Takes the number and sets it back to 0, so each entry counts one game alone.
        asked.push_back(std::exchange(counter.asked, 0));
        press("continueButton");
    }
    // The listener is a local variable and has to be taken out before it goes out of scope.
    engine::Ads::get().setListener(nullptr);
    EXPECT_TRUE(asked[0] > 0 && asked[1] == 0 && asked[2] > 0) << testing::PrintToString(asked);
}

TEST_F(Screens, SettingsTakeEffectAtOnceAndAreThereAfterARestart) {
    startAGame();
    ASSERT_TRUE(tap("pauseIcon"));
    EXPECT_TRUE(find("musicButton/off") && !find("soundButton/off"));
    EXPECT_FALSE(find("privacyPolicyButton"));
    // Each press turns a setting round: music was off and comes on, sound goes off, night comes on
    // and vibration goes off.
    for (const char* button : {"musicButton", "soundButton", "nightModeButton", "vibartionButton"}) press(button);
    seconds(1);
    EXPECT_FLOAT_EQ(muvex::audiohelper::setmusic()->getvolume(), 0.5f);
    EXPECT_EQ(layer()->getCell(0, 12)->gridJoinable->getColor(), fennoway::NIGHT.tile);
    // The privacy button was missing above and appears once this entry is there, which takes a new
    // start.
    engine::Files::get().writeText("services.txt", "services\n-PrivacyPolicyPage http://127.0.0.1/privacy\n");

    startAGame();
    EXPECT_TRUE(muvex::audiohelper::issfxmuted() && !muvex::audiohelper::ismusicmuted());
    EXPECT_FALSE(controller()->isVibrationEnabled());
    EXPECT_EQ(find("score")->getColor(), engine::ColorRgb::WHITE);
    ASSERT_TRUE(tap("pauseIcon"));
    press("privacyPolicyButton");
    EXPECT_TRUE(controller()->isOverlayOpen());
}

TEST_F(Screens, AStoredValueThatMakesNoSenseGetsOneLineAndIsLeftAlone) {
    ASSERT_TRUE(start());
    const std::map<std::string, std::string> nonsense = {
        {"BestScoreX", "-5"}, {"BestComboX", "99999999999"}, {"levelIndexPersistenceKey", "3 cats"}, {"firstPlay", ""}};
    for (const auto& [key, value] : nonsense) KeyValueStore::get().setString(key, value);
    // The first game is closed before a second player gets the same store, so that the values are
    // read afresh.
    quit();

    pilots::Player again("fennoway");
    again.settings.store = settings.store;
    ASSERT_TRUE(again.start());
    ASSERT_TRUE(fennoway::DropPilot(again).leaveMenu());
    EXPECT_TRUE(controller()->getLevel()->isTeaching());
    EXPECT_EQ(controller()->getProgress().bestScore.get(), 0);
    // One line for each senseless value, even though several of them are needed at the start. They
    // are not overwritten either, as the loop below shows.
    EXPECT_EQ(again.errors().size(), nonsense.size());
    for (const auto& [key, value] : nonsense) EXPECT_EQ(KeyValueStore::get().getString(key), value);
}

TEST_F(Screens, ABrokenSceneFileLocksNobodyIn) {
    ASSERT_TRUE(start());
    for (const std::string scene : {"menu", "gameplayWithAds", "paused", "completedImproved"}) {
        engine::Files::get().writeText("scenes/" + scene + "/scene.txt", "view -bounds 2 0 0 3");
    }
    // The broken files are meant to cause errors that name scene.txt; these are allowed from here
    // on.
    settings.allowedErrors = {"scene.txt"};
    ASSERT_TRUE(start());
    seconds(3);
    // No button is sure to be there, so the middle of the screen is tapped. None of these steps
    // may leave an overlay open that could not be closed again.
    tap(engine::Vec2(160, 240));
    seconds(2);
    run().background(1);
    seconds(1);
    tap(engine::Vec2(160, 240));
    seconds(1);
    EXPECT_FALSE(controller()->isOverlayOpen());
    ASSERT_TRUE(pilot.playTutorial());
    ASSERT_TRUE(call("result", "10"));
    press("continueButton");
    EXPECT_FALSE(controller()->isOverlayOpen());
}

TEST_F(Screens, AGameThatADeveloperCallsTakesTheScreensPlace) {
    startAGame();
    const auto expectANewGame = [this] {
        seconds(1);
        ASSERT_TRUE(call("game"));
        seconds(4);
        EXPECT_EQ(textOf("time"), "2:57");
        // The swipe drops the shapes only if the board takes input, so it shows that neither the
        // help nor the result is still in the way.
        pilot.swipeDown();
        EXPECT_FALSE(layer()->isInputEnabled());
        ASSERT_TRUE(pilot.untilItsTurn());
    };
    ASSERT_TRUE(tap("pauseIcon"));
    press("helpButton");
    expectANewGame();
    ASSERT_TRUE(call("result", "100"));
    expectANewGame();
}

TEST_F(Screens, SpareScreensLeadBackIntoTheGame) {
    ASSERT_TRUE(start());
    ASSERT_TRUE(pilot.leaveMenu());
    ASSERT_TRUE(call("intro"));
    ASSERT_TRUE(call("combo", "9"));
    seconds(4);
    EXPECT_FALSE(find("gameplayIntro") || find("transition"));

    ASSERT_TRUE(call("completed"));
    press("continueButton");
    ASSERT_TRUE(untilShown("shortIntro"));
    ASSERT_TRUE(pilot.leaveMenu());

    for (int level = 0; level < 20; ++level) controller()->completeLevel();
    controller()->getCareer().completeEndlessLevel(7);
    // The lower score comes second and must not replace the 7.
    controller()->getCareer().completeEndlessLevel(3);
    startAGame();
    EXPECT_EQ(controller()->getCareer().getHighestEndlessScore(), 7);
    ASSERT_TRUE(call("modeButton"));
    seconds(2);
    press("modeButton");
    seconds(1.5f);
    EXPECT_FALSE(find("modeButton"));
}

}  // namespace
