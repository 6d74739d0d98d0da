/*
 * Follows the player from screen to screen: what comes at the start, after a win, a loss, a skip
 * or on leaving a level, and what is stored on the way. A test launches the game with stored
 * values, calls the controller or taps, lets time pass and then compares the lifecycle state, the
 * level code and the layer on top. Levels are loaded and unloaded over several frames, so results
 * are read after a wait. Some tests launch and quit once for each case.
 */
#include "engine/services/Ads.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/model/events/EventDispatcher.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/levels/BoardGameLevelDefinition.h"
#include "quorvel/view/Running.h"
#include "quorvel/view/boxes/ModalMessageRegistry.h"
#include "quorvel/view/screens/ChapterSelectLayer.h"
#include "quorvel/view/screens/GameplayChapterCompleteLayer.h"
#include "quorvel/view/screens/GameplayCompleteLayer.h"
#include "quorvel/view/screens/GameplaySelectLayer.h"
#include "quorvel/view/screens/PromoLayer.h"
#include "tests/games/quorvel/QuorvelGame.h"

#include <gmock/gmock.h>

using namespace quorvel;
using State = QRVGameplayLifecycleManager::State;

namespace {

// "1000 100 1001 100 ...": every level of these packs is finished but the ones named.
std::string starsExcept(std::initializer_list<int> packs, std::initializer_list<int> unfinished) {
    // The number of levels in each pack, with the pack counted from 0. It has to agree with the
    // game's own packs, or a pack meant to be finished would keep open levels.
    constexpr int LEVELS[] = {10, 25, 15, 10, 25};
    std::string pairs;
    int count = 0;
    for (const int pack : packs) {
        for (int level = 0; level < LEVELS[pack]; ++level) {
            // Pack 1 and level 3 give 2003.
            const int code = (pack + 1) * 1000 + level;
            if (std::count(unfinished.begin(), unfinished.end(), code)) continue;
            pairs += " " + std::to_string(code) + " 100";
            // Counts values and not levels, as a code and its percentage are two entries. Pack 0
            // without 1002 has nine finished levels, so the list begins with 18.
            count += 2;
        }
    }
    return "-LevelStarPercentage " + std::to_string(count) + "\n" + pairs + "\n";
}

// Names the layer on top for the comparisons below. Without a layer, the scene is searched for the
// chapter menu, and "play" means just that the menu isn't there. Whether a level is loaded has to
// be checked apart.
std::string screen(engine::Layer* layer) {
    if (!layer)
        return muvex::nodehelper::set(running::scene())->findchildbyclass<ChapterSelectLayer>() ? "menu" : "play";
    if (dynamic_cast<GameplaySelectLayer*>(layer)) return "grid";
    if (dynamic_cast<GameplayChapterCompleteLayer*>(layer)) return "chapter complete";

    if (dynamic_cast<PromoLayer*>(layer)) return "promo";
    return "another";
}

struct LevelFlowTest : QuorvelGame {
    State state() { return controller()->getLifecycleManager()->getState(); }
};

}  // namespace

TEST_F(LevelFlowTest, AStoredOptionChoosesTheFirstScreen) {
    // The options are told apart by case: "Menu" is unknown and leads to play like "continue". The
    // map sorts its keys, so "Menu" is also the first to run.
    for (const auto& [option, first] : std::map<std::string, std::string>{
             {"continue", "play"}, {"level", "grid"}, {"menu", "menu"}, {"promo", "promo"}, {"Menu", "play"}}) {
        launch("-FirstTimePlay 0\n-StartOption " + option);

        seconds(3);
        EXPECT_EQ(screen(controller()->getGameplayOverlayLayer()), first) << option;
        EXPECT_EQ(controller()->isLevelLoaded(), first == "play") << option;
        quit();
    }
}

TEST_F(LevelFlowTest, PlayGoesOnWithTheNextUnfinishedLevel) {
    struct Case {
        const char* what;
        std::string progress;
        int code;  // of the current level
        bool currentPackOnly;
        int next;
        const char* screen;
    };
    // The search goes forward from the current level and then starts over: with 1002 and 1007
    // open, 1004 leads to 1007, and once that is finished to 1002. UnlockedLevelPack counts from
    // 0, so 1 opens the levels from 2000 on. Code 6000 lies beyond the last pack and still has to
    // find the open 5007.
    const std::vector<Case> cases = {
        {"from the start", "", 1000, false, 1000, "play"},
        {"onwards first", starsExcept({0}, {1002, 1007}), 1004, false, 1007, "play"},
        {"then what was left out", starsExcept({0}, {1002}), 1004, false, 1002, "play"},
        {"in the next open pack", "-UnlockedLevelPack 1\n" + starsExcept({0}, {}), 1004, false, 2000, "play"},
        {"again, when only this pack counts", "-UnlockedLevelPack 1\n" + starsExcept({0}, {}), 1004, true, 1004,
         "play"},
        {"a new pack", starsExcept({0}, {}), 1009, true, 2000, "chapter complete"},
        {"to the list when all is done", "-UnlockedLevelPack 5\n" + starsExcept({0, 1, 2, 3, 4}, {}), 5003, false, 5003,
         "grid"},
        {"a pack beyond the last", "-UnlockedLevelPack 5\n" + starsExcept({0, 1, 2, 3, 4}, {5007}), 6000, false, 5007,
         "play"},
    };
    for (const Case& one : cases) {
        // With "none" the launch opens no level by itself, so the call below alone decides what
        // comes.
        launch("-StartOption none\n-FirstTimePlay 0\n" + one.progress);
        level()->decode(one.code);
        controller()->continueGameLevel(one.currentPackOnly);
        seconds(3);
        EXPECT_EQ(level()->encode(), one.next) << one.what;
        EXPECT_EQ(screen(controller()->getGameplayOverlayLayer()), one.screen) << one.what;
        quit();
    }
}

TEST_F(LevelFlowTest, SkippingIsOfferedWhereItLeadsOn) {
    struct Case {
        const char* what;
        std::string progress;
        // Equal codes mean that skipping isn't offered and leads nowhere.
        int code, next;
    };
    // The cases play in pack 1, which is either the newest open one or has another open after it.
    // In the newest, skipping looks for unfinished levels: from 2006 to 2009, or back to 2003 when
    // nothing is left ahead. In an older pack that is finished it goes simply to the next, 2006 to
    // 2007, and ends at 2024.
    const std::string latest = "-UnlockedLevelPack 1\n", old = "-UnlockedLevelPack 2\n";
    // What is finished stays so from case to case.
    const std::vector<Case> cases = {
        {"past finished ones", latest + starsExcept({1}, {2003, 2006, 2009, 2024}), 2006, 2009},
        {"not from the last one", latest + starsExcept({1}, {2003, 2024}), 2024, 2024},
        {"back to what was left out", latest + starsExcept({1}, {2003}), 2006, 2003},
        {"not from the only one that is left", latest + starsExcept({1}, {2003}), 2003, 2003},
        {"into a new chapter", latest + starsExcept({1}, {}), 2024, 3000},
        {"through an old chapter", old + starsExcept({1}, {}), 2006, 2007},
        {"not from its end", old + starsExcept({1}, {}), 2024, 2024},
    };
    for (const Case& one : cases) {
        launch("-StartOption none\n-FirstTimePlay 0\n-AutoSolveHintEnabled 1\n" + one.progress);
        level()->decode(one.code);
        controller()->loadGameDef();
        controller()->loadGameLevel(GameLevelLoadSource::Selected);
        seconds(1);
        EXPECT_EQ(controller()->isSkipLevelEnabled(false), one.next != one.code) << one.what;
        // Called also where skipping isn't offered; the same level has to come back then.
        controller()->reloadGameLevel(true, GameLevelUnloadSource::Skipped);
        seconds(3);
        EXPECT_EQ(level()->encode(), one.next) << one.what;
        quit();
    }
}

TEST_F(LevelFlowTest, ALevelThatIsAskedForDuringPlayWaitsForTheBoard) {
    launch("-FirstTimePlay 0");
    seconds(1);
    ASSERT_EQ(state(), State::Playing);
    std::vector<std::string> heard;
    const engine::RefPtr<engine::Ref> owner = engine::autoreleased(new engine::Ref);
    muvex::EventDispatcher::registerListener(QrvEvent::ON_LEVEL_UNLOADED, owner,
                                             [&](auto*) { heard.push_back("out"); });
    muvex::EventDispatcher::registerListener(QrvEvent::ON_LEVEL_LOADED, owner, [&](auto*) { heard.push_back("in"); });

    auto* lifecycle = controller()->getLifecycleManager();
    level()->setLevel(3);
    // False means that it is put off: a level is still on the board. The request is kept until
    // that one is unloaded.
    EXPECT_FALSE(lifecycle->loadLevel(controller()->createGameDef(level()), GameLevelLoadSource::Selected));
    EXPECT_TRUE(lifecycle->setSolving(nullptr, false)) << "the wish outlives other changes";
    EXPECT_FALSE(lifecycle->setSelectingBlockState());
    // The change to solving is asked for above and takes effect with the next frames.
    run().frames(2);
    EXPECT_EQ(state(), State::Solving);
    // Nobody asks for a level after this. The request from above is what brings the game back to
    // play, first "out" and then "in".
    lifecycle->unloadLevel(GameLevelUnloadSource::Leave);
    EXPECT_EQ(state(), State::Unloading);
    run().frames(3);
    EXPECT_EQ(state(), State::Playing);
    EXPECT_THAT(heard, testing::ElementsAre("out", "in"));
    // The listeners refer to a local variable, so they have to be gone before the test ends.
    muvex::EventDispatcher::deleteListeners(owner);
}

TEST_F(LevelFlowTest, ALostLevelCanBeTriedAgain) {
    launch("-FirstTimePlay 0");
    seconds(3);
    // A box from the start could lie over the button that is tapped below.
    modal::MessageRegistry::getInstance()->hideAll();
    controller()->showGameOverLayer(QRVGameplayController::GameOverReason::Spikes);
    seconds(2);
    ASSERT_EQ(state(), State::GameOver);
    run().tap({223, 80});  // "Try again"
    seconds(3);
    EXPECT_EQ(state(), State::Playing);
    EXPECT_EQ(level()->encode(), 1000);
    const auto* played = session()->getModel()->getGameLevelState();
    // The restart finds the state of the same level again, so the loss still counts.
    EXPECT_EQ(played->getNumberOfGameOversInSequence(), 1);
    EXPECT_EQ(played->getLoadSource(), GameLevelLoadSource::Restarted);
}

TEST_F(LevelFlowTest, APieceThatStillFallsWinsNothingOnceItsLevelIsLeft) {
    launch("-FirstTimePlay 0\n-LevelStarPercentage 4\n1000 100 1001 100");
    ASSERT_TRUE(tap("call-for-action/boxButton"));
    seconds(6);  // what is still to come from the start would let the level go earlier in its last frame
    running::board()->dropDown();
    run().frames(2);
    int steps = 0;
    const engine::RefPtr<engine::Ref> owner = engine::autoreleased(new engine::Ref);
    muvex::EventDispatcher::registerListener(QrvEvent::ON_BLOCK_MOVED_DOWN, owner, [&](auto*) { ++steps; });
    run().frame();
    // Proves that the piece is falling just before the level is left. Without this, an unchanged
    // count afterwards would say nothing.
    EXPECT_EQ(steps, 1);
    controller()->unloadGameLevel(GameLevelUnloadSource::Restart);
    run().frames(3);
    EXPECT_EQ(steps, 1);
    muvex::EventDispatcher::deleteListeners(owner);
}

TEST_F(LevelFlowTest, AMissingLevelLeadsToTheGrid) {
    launch("-StartOption none\n-FirstTimePlay 0");
    // The missing file is reported as an error, which is expected here.
    run().allowError("level99.plist");
    level()->setLevel(99);
    controller()->loadGameDef();
    controller()->loadGameLevel(GameLevelLoadSource::Selected);
    seconds(1);
    EXPECT_EQ(screen(controller()->getGameplayOverlayLayer()), "grid");
    EXPECT_FALSE(controller()->isLevelLoaded());
}

TEST_F(LevelFlowTest, AfterALevelMadeByChanceComesTheFirstUnfinishedOne) {
    launch("-StartOption none\n-FirstTimePlay 0\n-LevelStarPercentage 2 1000 100");
    ASSERT_TRUE(controller()->loadRandomGeneratedGameDef());
    controller()->loadGameLevel(GameLevelLoadSource::Selected);
    seconds(1);
    // A generated level has no place in the packs to go on from. The search begins at the first
    // level, and 1000 is finished.
    controller()->continueGameLevel(false);
    seconds(2);
    EXPECT_EQ(level()->encode(), 1001);
}

TEST_F(LevelFlowTest, TheChaptersBoxesLeaveNothingBehindThem) {
    // One start has a level on the board and the other has none. The way through the boxes has to
    // end the same for both, so the first must lose its level.
    for (const char* from : {"continue", "menu"}) {
        launch("-FirstTimePlay 0\n-StartOption " + std::string(from));
        seconds(3);
        ASSERT_TRUE(call("chapter-boxes"));
        seconds(2);
        tap(middle());
        seconds(2);
        EXPECT_EQ(screen(controller()->getGameplayOverlayLayer()), "grid") << from;
        EXPECT_FALSE(controller()->isLevelLoaded()) << from;
        EXPECT_EQ(screen(nullptr), "play") << "home lies under the list";
        quit();
    }
}

TEST_F(LevelFlowTest, NothingLiesOverTheResultsOfTheTour) {
    launch("-StartOption none\n-FirstTimePlay 0\n-UnlockedLevelPack 4");
    constexpr int FIRST_RESULT = 22;
    controller()->runTest(FIRST_RESULT, 0);
    // The tour goes on by itself. The checks fall at 1.5 and 4 seconds and so meet two different
    // results.
    for (int result = 0; result < 2; ++result) {  // of a lesson, and of a level that begins with its shapes
        seconds(1.5f);
        EXPECT_TRUE(controller()->getCompletionLayer());
        EXPECT_TRUE(modal::MessageRegistry::getInstance()->getAllDisplayedMessages().empty()) << result;
        seconds(1);
    }
}

TEST_F(LevelFlowTest, TheLastEightLevelsAreRemembered) {
    launch("-StartOption none\n-FirstTimePlay 0");
    auto* model = session()->getModel();
    const auto enter = [&](int number) {
        return model->getOrCreateGameLevelState(GameLevelId::create(0, number), true);
    };
    // The loss is a mark: a state that is remembered still has it, and one made anew counts 0.
    enter(0)->onGameOver();
    const int first = enter(0)->getPlaySequence();
    for (int i = 1; i < 8; ++i) enter(i);
    EXPECT_EQ(enter(0)->getNumberOfGameOversInSequence(), 1);
    // Entering a level takes a new number even if its state is known. Levels 1 to 7 got first + 1
    // to first + 7, so level 0 now gets first + 8.
    EXPECT_EQ(enter(0)->getPlaySequence(), first + 8);
    EXPECT_EQ(model->getGameLevelStateByPlaySequence(first + 7)->getId()->getLevel(), 7);
    // Before, seven other levels came between two visits to level 0, and eight states were enough.
    // Now eight come between, and level 0 drops out.
    for (int i = 1; i < 9; ++i) enter(i);
    EXPECT_EQ(enter(0)->getNumberOfGameOversInSequence(), 0) << "forgotten";
}

TEST_F(LevelFlowTest, AchievementsAreEarnedOnce) {
    struct Case {
        int pack, finished;
        std::vector<Key> earned;
    };
    using App = AppSession;
    const std::vector<Case> cases = {
        {0, 9, {}},
        {0, 10, {App::Achievement_FinishPercent100}},
        {2, 10, {App::Achievement_FinishPercent50}},
        {1,
         27,
         {App::Achievement_FinishPercent25, App::Achievement_FinishPercent50, App::Achievement_FinishPercent75,
          App::Achievement_FinishPercent90}},
    };
    launch("-StartOption none\n-FirstTimePlay 0");
    for (const Case& one : cases) {
        level()->setPack(one.pack);
        for (int i = 0; i < one.finished; ++i) {
            // 50 percent is enough for a level to count as finished.
            stored(App::LevelStarPercentage)->index(GameLevelId::create(one.pack, i)->encode())->setint(50);
        }
        // Values stored by hand tell nobody, so the event that starts the count is sent here.
        muvex::EventDispatcher::dispatchEvent(QrvEvent::ON_PACK_PROGRESS_CHANGED);
        std::vector<Key> earned;
        for (const Key key :
             {App::Achievement_FinishPercent25, App::Achievement_FinishPercent50, App::Achievement_FinishPercent75,
              App::Achievement_FinishPercent90, App::Achievement_FinishPercent100}) {
            // Achievements are kept for each pack, so what one case earns doesn't show in another
            // pack.
            if (stored(key)->index(one.pack)->getbool()) earned.push_back(key);
        }
        EXPECT_EQ(earned, one.earned) << one.pack << ": " << one.finished;
    }
}

TEST_F(LevelFlowTest, AChapterCountsAsFinishedAlsoWhenTheGameWasClosedAtItsLastWin) {
    // All of pack 0 is finished but the next pack isn't unlocked yet, as if the game had ended
    // between the two. The start has to make up for it.
    launch("-FirstTimePlay 0\n" + starsExcept({0}, {}));
    ASSERT_TRUE(until([] { return stored(AppSession::UnlockedLevelPack)->getint() == 1; }));
    EXPECT_TRUE(stored(AppSession::Achievement_FinishPercent100)->index(0)->getbool());
}

TEST_F(LevelFlowTest, MusicBeginsWithPlayAndIsQuieterBetweenLevels) {
    using muvex::audiohelper;
    launch("-FirstTimePlay 0\n-StartOption none");
    seconds(3);
    EXPECT_LT(audiohelper::setmusic()->getState(), 0);
    controller()->continueGameLevel(false);
    audiohelper::play("audio/achievement.mp3", true, true);  // another sound doesn't keep it away
    seconds(3);
    const int music = audiohelper::setmusic()->get();
    EXPECT_EQ(audiohelper::helper()->getState(), 1);
    EXPECT_FLOAT_EQ(audiohelper::helper()->getvolume(), 1);
    controller()->unloadGameLevel(GameLevelUnloadSource::Leave);
    seconds(3);
    // The same value as during play: the music goes on at 0.6 and isn't started anew.
    EXPECT_EQ(audiohelper::setmusic()->get(), music);
    EXPECT_NEAR(audiohelper::helper()->getvolume(), 0.6f, 0.01f);

    engine::Ads::get().setAnswer(engine::Ads::Answer::Everything);
    controller()->showAd(true);
    seconds(3);
    EXPECT_LT(audiohelper::setmusic()->getvolume(), 0.2f) << "beside an advertisement";
    seconds(4);
    // Once the advertisement is over, the volume goes back to that between levels and not to full.
    EXPECT_NEAR(audiohelper::setmusic()->getvolume(), 0.6f, 0.01f);

    controller()->showAd(true);
    // Switched off during the advertisement and on again after its end. The low volume from beside
    // it must not be the one that returns.
    stored(AppSession::MusicEnabled)->setbool(false);
    controller()->refreshMusicState();
    seconds(7);
    stored(AppSession::MusicEnabled)->setbool(true);
    controller()->refreshMusicState();
    EXPECT_NEAR(audiohelper::setmusic()->getvolume(), 0.6f, 0.01f) << "muted beside it";
    engine::Ads::get().setAnswer(engine::Ads::Answer::NotAvailable);
}

TEST_F(LevelFlowTest, ARestartContinuesWhereThePlayerWas) {
    launch("-FirstTimePlay 0");
    stored(AppSession::LevelStarPercentage)->index(1000)->setint(80);
    // Written out before the game closes. The second launch gets no options and so has to live on
    // what was stored: 1000 is finished, and 1001 comes next.
    muvex::persistencehelper::flush();
    quit();
    launch();
    seconds(2);
    EXPECT_EQ(level()->encode(), 1001);
    EXPECT_EQ(state(), State::Playing);
}
