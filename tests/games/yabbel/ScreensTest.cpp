/*
 * The screens around the board are walked through by pressing their buttons by name, and what
 * counts is which screen is found afterwards, what was logged and what was stored. Settings and
 * progress must outlive a second start, so some tests start the game twice on the same store.
 * Others damage values or files after the start and expect play to go on with one logged error for
 * each.
 */
#include "engine/files/Files.h"
#include "engine/scene/Label.h"
#include "muvex/audio/audiohelper.h"
#include "tests/ErrorLines.h"
#include "tests/games/yabbel/CardGame.h"

namespace {

using engine::KeyValueStore;

// Settings are reached by way of the level selection, so leaving them leads back there and not to
// the board.
struct Screens : CardGame {
    void openSettings() {
        press("levelSelectButton");
        press("settingsButton");
    }
};

TEST_F(Screens, OnlyOpenLevelsCanBeChosenAndAReplayLosesNothing) {
    startAt(5);
    press("levelSelectButton");
    // With index 5 stored, level 6 is the last open one. Neither level 7 nor the locked mode may
    // close the selection.
    press("level7");
    press("modeButton");
    ASSERT_TRUE(find("levelSelection"));

    press("level2");
    EXPECT_EQ(career().getLevelIndex(), 1);
    // Set up before the level is won, as it has to be there when the lines are logged.
    const LogLines events("Again");
    ASSERT_TRUE(pilot.winLevel());
    EXPECT_EQ(textOf("caption"), "2\nLevel complete");
    EXPECT_EQ(events.size(), 2u);
    // Winning level 2 again must not set the progress back from 5.
    EXPECT_EQ(KeyValueStore::get().getInt("levelIndexPersistenceKey"), 5);

    ASSERT_TRUE(pilot.tapToContinue());
    press("levelSelectButton");
    press("closeButton");
    // Going on after a replay leads to level 3, the one after it, and not to the furthest open
    // level.
    EXPECT_EQ(career().getLevelIndex(), 2);
    EXPECT_TRUE(pilot.untilItsTurn());
}

TEST_F(Screens, SignsOnTheYellowTableAreDark) {
    for (const auto& [index, color] : {std::pair(0, 0xFFFFFF), {1, 0x323232}}) {
        startAt(index);
        press("levelSelectButton");
        for (const char* sign : {"settingsButton", "closeButton"})
            EXPECT_EQ(find(sign)->getColor(), yabbel::rgb(color)) << sign << " of level " << index + 1;
    }
}

TEST_F(Screens, TheLockedModeButtonShakesInThreeJoltsOfTheirOwnAndComesBack) {
    startAt(5);
    press("levelSelectButton");
    seconds(1);
    const engine::Node* bar = find("modeButton");
    // Measured once for all taps, so an offset left by each shake would add up and show.
    const float rest = bar->getPositionX();
    bool bothWays = false;
    for (int taps = 0; taps < 8; ++taps) {
        ASSERT_TRUE(tap("modeButton"));
        float left = 0, right = 0;
        for (int frame = 0; frame < 30; ++frame) {
            run().frames(1);
            left = std::min(left, bar->getPositionX() - rest);
            right = std::max(right, bar->getPositionX() - rest);
        }
        // A single shake may happen to lean to one side only, so it is enough if one of the eight
        // goes more than half a unit both ways.
        bothWays |= left < -0.5f && right > 0.5f;
        EXPECT_NEAR(bar->getPositionX(), rest, 0.01f);
    }
    EXPECT_TRUE(bothWays);
}

TEST_F(Screens, TheListOpensAtTheCurrentLevelAndScrollsToBothEnds) {
    startAt(61);
    press("levelSelectButton");
    // 240 is the middle of a screen 480 high.
    EXPECT_NEAR(centreOf(find("level62")).y, 240, 70);
    for (const auto& [way, cell] : {std::pair(-300.f, "level1"), {300.f, "level120"}}) {
        // At -300 the finger goes from y = 350 down to 50, which brings the start of the list into
        // view, and at 300 it goes the other way. Eight swipes make 2400 units.
        for (int swipe = 0; swipe < 8; ++swipe) drag({130, 200 - way / 2}, {130, 200 + way / 2});
        seconds(2);
        ASSERT_TRUE(find(cell));
        EXPECT_GT(centreOf(find(cell)).y, 30);
        // The upper limit is 0.85 * 480 - 30 = 378, so the cell lies clear of the screen's upper
        // part.
        EXPECT_LT(centreOf(find(cell)).y, 0.85f * 480 - 30);
    }
    // No swipe may be taken for a tap that chooses a level.
    EXPECT_EQ(career().getLevelIndex(), 61);
}

TEST_F(Screens, TheCompletionScreenHasItsHeaderFromTheFourthLevelOn) {
    startAt(2);
    ASSERT_TRUE(pilot.winLevel());
    EXPECT_FALSE(find("settingsButton"));
    // The first win was level 3, this one is level 4, the first whose completion screen has the
    // button.
    ASSERT_TRUE(pilot.tapToContinue() && pilot.winLevel());
    press("settingsButton");
    press("resumeButton");
    EXPECT_TRUE(find("levelComplete") && !find("settings"));
}

TEST_F(Screens, TheEndlessModeIsUnlockedOnce) {
    startAt(19);
    ASSERT_TRUE(pilot.winLevel());
    EXPECT_TRUE(find("modeButton/lock"));
    ASSERT_TRUE(pilot.tapToContinue());
    press("levelSelectButton");
    // The same level is won a second time, when the mode is open already and no lock may be shown.
    press("level20");
    ASSERT_TRUE(pilot.winLevel());
    EXPECT_FALSE(find("modeButton/lock"));
}

// Each call comes from a different place: the completion screen, the level selection, a running
// endless game or its end. The match after it shows that a playable board has replaced what was
// there.
TEST_F(Screens, WhatADeveloperCallsTakesTheScreensPlace) {
    startAt(6);
    ASSERT_TRUE(pilot.winLevel() && call("bonus"));
    match(1);
    press("levelSelectButton");
    ASSERT_TRUE(call("tenByTen"));
    match(1);
    press("levelSelectButton");
    ASSERT_TRUE(call("previousLevel"));
    seconds(1);
    match(1);
    ASSERT_TRUE(call("endless"));
    match(1);
    ASSERT_TRUE(untilShown("gameOver/best", 15) && call("level", "3"));
    match(1);
}

TEST_F(Screens, SwitchesTakeEffectAndAreThereAfterARestart) {
    startAt(6);
    match(1);
    EXPECT_TRUE(find("praise"));
    openSettings();
    for (const char* button : {"soundButton", "vibartionButton", "bubblesButton"}) press(button);
    EXPECT_TRUE(muvex::audiohelper::issfxmuted());
    // The mute state belongs to the process, not to the game. Cleared by hand, it can only be set
    // again below if the second start reads the stored switch.
    muvex::audiohelper::setsfxmuted(false);

    ASSERT_TRUE(start());
    match(1);
    EXPECT_FALSE(find("praise"));
    EXPECT_TRUE(muvex::audiohelper::issfxmuted());
    openSettings();
    EXPECT_TRUE(find("soundButton/off") && find("vibartionButton/off") && find("bubblesButton/off"));
    press("soundButton");
    EXPECT_FALSE(muvex::audiohelper::issfxmuted() || find("soundButton/off"));
}

TEST_F(Screens, ThePrivacyPolicyIsOfferedOnlyWithAnAddress) {
    startAt(0);
    openSettings();
    EXPECT_FALSE(find("privacyPolicyButton"));
    press("resumeButton");

    // Written after the settings were seen without the button, so they have to look for the
    // address anew when they open.
    engine::Files::get().writeText("services.txt", "services\n-PrivacyPolicyPage http://127.0.0.1/privacy\n");
    const LogLines opened("127.0.0.1/privacy");
    press("settingsButton");
    press("privacyPolicyButton");
    EXPECT_EQ(opened.size(), 1u);
    EXPECT_TRUE(find("settings"));
}

TEST_F(Screens, TheDevicesLanguageHoldsUntilAFlagIsChosen) {
    // Has to be set before the start. It still says "pt" at the second start, where the chosen
    // flag must win over it.
    settings.language = "pt";
    startAt(0);
    EXPECT_EQ(yabbel::getDialogText("game-over"), "Fim de jogo");
    openSettings();
    press("languageButton");
    press("japaneseFlag");
    EXPECT_FALSE(find("transition"));

    ASSERT_TRUE(start());
    ASSERT_TRUE(pilot.winLevel());
    EXPECT_EQ(textOf("caption"), "1\nレベルクリア");
    // The Japanese caption needs a font with its letters, so the font must change with the
    // language.
    EXPECT_NE(static_cast<engine::Label*>(find("caption"))->getFontFile().find("NotoSansJP-Black"), std::string::npos);
}

TEST_F(Screens, NoAdvertisementComesInTheFirstMinuteNorTwiceInOne) {
    startAt(0);
    const LogLines shown("show level_complete");
    // The totals run on over the rounds: none after the first second or so, one after a further
    // minute, and still one when the next win follows at once.
    for (const auto& [wait, total] : {std::pair(0, 0u), {60, 1u}, {0, 1u}}) {
        // The time away is longer than a minute but must not count, or the first round would
        // already show one.
        run().background(100);
        seconds(1 + wait);
        ASSERT_TRUE(pilot.winLevel() && pilot.tapToContinue());
        EXPECT_EQ(shown.size(), total);
    }
}

TEST_F(Screens, AStoredValueThatMakesNoSenseGetsOneLineAndIsLeftAlone) {
    // The values are a negative index, a number too large for 32 bits, a word that is no switch
    // and a code that is no language.
    const std::map<std::string, std::string> nonsense = {{"levelIndexPersistenceKey", "-3"},
                                                         {"endlessScorePersistenceKey", "99999999999"},
                                                         {"soundEnabled", "maybe"},
                                                         {"languageCode", "../xx"}};
    ASSERT_TRUE(start());
    // The first game has to end before a second one opens the same store.
    quit();
    pilots::Player again("yabbel");
    again.settings.store = settings.store;
    ASSERT_TRUE(again.start());
    for (const auto& [key, value] : nonsense) KeyValueStore::get().setString(key, value);
    ASSERT_TRUE(yabbel::CardPilot(again).untilItsTurn());
    EXPECT_EQ(career().getLevelIndex(), 0);
    // One line for each value, however often it is read.
    EXPECT_EQ(again.errors().size(), nonsense.size());
    // The game falls back to its defaults without writing them over what was stored.
    for (const auto& [key, value] : nonsense) EXPECT_EQ(KeyValueStore::get().getString(key), value);
}

TEST_F(Screens, AnEmptyOrCutFileOfTextsLettersOrSoundGetsOneLineAndPlayGoesOn) {
    const std::pair<std::string, std::string> damaged[] = {{"lang/en", ""},
                                                           {"lang/en", "dialogs\n-settings Sett"},
                                                           {"fonts/OpenSans-Bold.ttf", ""},
                                                           {"audio/completeShape.wav", ""}};
    for (const auto& [file, rest] : damaged) {
        pilots::Player again("yabbel");
        ASSERT_TRUE(again.start());
        engine::Files::get().writeText(file, rest);  // beside the progress, where it hides the game's own
        yabbel::CardPilot itsPilot(again);
        // Two levels are played so that texts, letters and sound are all called for, and more than
        // once. The damage must still be logged a single time.
        ASSERT_TRUE(itsPilot.winLevel() && itsPilot.tapToContinue() && itsPilot.winLevel());
        ASSERT_EQ(again.errors().size(), 1u) << file;
        EXPECT_NE(again.errors()[0].find(file), std::string::npos);
    }
}

}  // namespace
