/*
 * Launches the whole game off screen and plays it as a player would, by taps, swipes and the back
 * key, with direct calls to the controller where a situation would take long to reach. Each test
 * first sets window size, language or replaced files, then starts the game from written progress,
 * and last reads the outcome from the boxes, the model and the stored stars. The order matters:
 * what is meant to shape a launch has to be in place before startWith. Time passes only in steps
 * that the test asks for, so waits stand between an action and its check.
 */
#include "engine/app/Director.h"
#include "engine/base/Dictionary.h"
#include "engine/scene/RenderTexture.h"
#include "quorvel/QRVGameplaySession.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/controller/Running.h"
#include "quorvel/controller/hints/HintManager.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/board/BoardMath.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/editor/LevelReview.h"
#include "quorvel/model/modes/GameBoardManager.h"
#include "quorvel/model/modes/GameMode.h"
#include "quorvel/model/progress/PackProgress.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/boxes/ModalMessageRegistry.h"
#include "quorvel/view/boxes/SolvingBox.h"
#include "quorvel/view/editor/EditorButtonWidget.h"
#include "quorvel/view/editor/EditorCounterWidget.h"
#include "quorvel/view/screens/ChapterSelectLayer.h"
#include "quorvel/view/shapes/BlockShapePreview.h"
#include "tests/ErrorLines.h"
#include "tests/Game.h"

#include <filesystem>

using namespace quorvel;

namespace {

class WholePuzzle : public GameTest {
protected:
    WholePuzzle() : GameTest("quorvel") {}

    // Each option is a line of its own, a dash and key before the value. The two fixed ones come
    // first and the test's own follow, so a test passes further lines separated by line breaks. It
    // returns once a session exists, which is earlier than a level being ready for input.
    void startWith(const std::string& progress) {
        writeBesideStore("bootstrap_vars.txt",
                         "bootstrap\n-FirstTimePlay 0\n-AutoSolveHintEnabled 1\n" + progress + "\n");
        ASSERT_TRUE(start());
        ASSERT_TRUE(until([] { return QRVGameplaySession::getInstance() != nullptr; }));
    }

    // The second level of the fourth chapter, ready for the first move.
    void startInALevel(const std::string& more = "") {
        // Scores are stored under the chapter's index plus one, times 1000, plus the level's
        // index: 4000 is chapter index 3, level 0. As that level has a score, the game goes on
        // with level 1. Further options from the caller come after these.
        startWith("-UnlockedLevelPack 3\n-LevelStarPercentage 2\n4000 100\n" + more);
        ASSERT_TRUE(untilUncovered());
        ASSERT_TRUE(tap("call-for-action/boxButton"));
        seconds(1);
    }

    // The names come in the registry's order, each followed by a space, so two open boxes read
    // "pause help " and none gives an empty string. Comparisons have to include that last space.
    static std::string boxes() {
        std::string names;
        for (const auto& box : modal::MessageRegistry::getInstance()->getAllDisplayedMessages())
            names += box->getName() + " ";
        return names;
    }
    static bool isAtHome() { return muvex::nodehelper::set(running::scene())->findchildbyclass<ChapterSelectLayer>(); }
    bool solveLevel() { return pilots::Pilot::of("quorvel", *this)->playOn(); }
};

class ChapterByHand : public WholePuzzle, public testing::WithParamInterface<int> {};

// Starts with the chapter just unlocked and without scores, so solving on from there goes through
// its levels in order. The stars are checked after each level, which stops the test at the first
// level that falls short.
TEST_P(ChapterByHand, GivesAllStarsForTheBestWaysAndLeadsOn) {
    const int chapter = GetParam();
    startWith("-UnlockedLevelPack " + std::to_string(chapter));
    const GameLevelPack* pack = running::model()->getLevelPack(chapter);
    for (int level = 0; level < pack->getLevelCount(false); ++level) {
        ASSERT_TRUE(solveLevel()) << "level " << level << ", " << boxes();
        ASSERT_EQ(PackProgress(pack).getStars(level), 3) << "level " << level;
    }
    ASSERT_TRUE(tap("continueButton"));
    seconds(5);
    // Finishing chapter 4 also moves the stored value on, to 5, although what follows then is the
    // ending instead of another chapter.
    EXPECT_EQ(PackProgress::getLatestUnlocked(), chapter + 1);
    EXPECT_FALSE(running::controller()->isLevelLoaded());
    // Chapters 1 to 3 are done here; the ending below belongs to chapter 4 alone.
    if (chapter < 4) return;

    ASSERT_TRUE(tap("chapterCard")) << "the last chapter is celebrated, too";
    ASSERT_TRUE(tap("continueButton"));
    ASSERT_TRUE(untilShown("custom-modal")) << "then the game says that it is done";
    EXPECT_TRUE(until(isAtHome));
    EXPECT_FALSE(running::controller()->isLevelLoaded());
}

// The upper bound is exclusive, so this runs chapters 1, 2, 3 and 4. Chapter 0 is not among them.
INSTANTIATE_TEST_SUITE_P(, ChapterByHand, testing::Range(1, 5));

TEST_F(WholePuzzle, HasAHundredFairLevelsAndNoStageTwice) {
    startWith("-StartOption none");
    // Layouts are gathered over the whole game, shapes anew for each pack. A shape may therefore
    // return in another chapter, but then with a different type or different starting cells.
    std::set<std::string> layouts;
    int levels = 0;
    for (const auto& pack : running::model()->getLevelPacks()) {
        std::set<std::string> shapes;
        for (int number = 0; number < pack->getLevelCount(true); ++number, ++levels) {
            const GameLevelId* id = GameLevelId::create(pack->getIndex(), number);
            SCOPED_TRACE(id->encode());
            BoardGameLevelDefinition* level = running::model()->getLevelDef(id);
            ASSERT_TRUE(level);
            EXPECT_EQ(LevelReview::findFlaw(level), "");
            // The first chapter and the wall bounce lesson may lack a solution file; any other
            // level must have one.
            if (pack->getIndex() > 0 && level->getTag() != "wallBounceTutorial") {
                EXPECT_TRUE(engine::Files::get().exists(running::model()->getFileForSolution(id)))
                    << "stars are given away";
            }
            for (const auto& stage : level->getBoardStages()) {
                std::string layout = LevelReview::nameShape(stage->points);
                EXPECT_TRUE(shapes.insert(layout).second);
                layout += BoardStage::getTypeName(stage->type);
                // A block is told by its first cell alone, as x * 100 + y: a block at (3, 12)
                // gives 312. Two cells can't give the same number while y stays below 100.
                for (const Points& block : stage->spawnPoints)
                    layout += " " + std::to_string(block[0].x * 100 + block[0].y);
                EXPECT_TRUE(layouts.insert(layout).second);
            }
        }
    }
    EXPECT_EQ(levels, 100);
}

TEST_F(WholePuzzle, CelebratesInTheMiddleOfATallPhone) {
    settings.width = 540;
    settings.height = 1170;
    // Nine levels of the chapter have scores, 4001 to 4009, and 4000 is left open. Solving that
    // one completes the chapter, so a single solved level brings both celebrations.
    startWith(
        "-UnlockedLevelPack 3\n-LevelStarPercentage 18\n4001 9 4002 9 4003 9 4004 9 4005 9 4006 9 4007 9 4008 9 4009 "
        "9");
    ASSERT_TRUE(solveLevel());
    // Both screens name their button alike. The tap at the end of the first round leads from the
    // level's screen to the chapter's, where the second round finds the other button.
    for (const char* screen : {"level", "chapter"}) {
        seconds(4);
        ASSERT_TRUE(find("continueButton")) << screen;
        EXPECT_NEAR(centreOf(find("continueButton")).x, engine::Director::get().getView()->getVisibleRect().getMidX(),
                    1)
            << screen;
        tap("continueButton");
    }
}

TEST_F(WholePuzzle, LongPraiseFitsOnATallPhone) {
    settings.width = 540;
    settings.height = 1170;
    settings.language = "ja";
    startInALevel();
    ASSERT_TRUE(solveLevel());
    ASSERT_TRUE(untilShown("rating"));
    // A text too wide for the narrow window would stick out on the left, with an edge below 0.
    EXPECT_GT(find("rating")->getBoundingBox().getMinX(), 0);
}

TEST_F(WholePuzzle, TheChaptersCardStaysClearOfItsButtonOnATablet) {
    settings.width = 384;
    settings.height = 512;
    startWith("-UnlockedLevelPack 1\n-StartOption none");
    seconds(2);
    // Called directly, so that the card can be measured without playing a chapter to its end.
    running::controller()->showChapterCompleteLayer();
    ASSERT_TRUE(untilShown("continueButton"));
    seconds(1);
    EXPECT_LT(find("continueButton")->getBoundingBox().getMaxY(), find("chapterCard")->getBoundingBox().getMinY());
}

TEST_F(WholePuzzle, TheBackKeyOpensThePauseAndLeadsHomeFromTheLevels) {
    startInALevel();
    back();
    seconds(1);
    ASSERT_TRUE(tap("help_btn"));
    seconds(1);
    // This second press must change nothing: with the help open above the pause, both boxes stay.
    back();
    seconds(1);
    EXPECT_EQ(boxes(), "pause help ") << "they have ways out of their own";
    // Each tap beside the boxes closes just the topmost: first the help goes and "pause " is left,
    // then nothing. The board has to stand still before each of the two taps, and runs again only
    // after the last box has gone.
    for (const char* left : {"pause ", ""}) {
        EXPECT_FALSE(running::board()->isUpdateEnabled());
        tap(engine::Vec2(160, 470));
        seconds(1);
        EXPECT_EQ(boxes(), left);
    }
    EXPECT_TRUE(running::board()->isUpdateEnabled());

    // The level is unloaded first, since the back key would otherwise open the pause again instead
    // of leading home.
    running::controller()->unloadGameLevel(GameLevelUnloadSource::Leave);
    running::controller()->showSelectLayer();
    seconds(2);
    back();
    seconds(2);
    EXPECT_TRUE(isAtHome());
}

TEST_F(WholePuzzle, AHintComesToAnEndWheneverItIsAskedFor) {
    // The first leaves the piece in the middle of a swipe's effect, the second leaves the pause
    // open. The hint is then asked for at once, without waiting for either to settle.
    const std::function<void()> distractions[] = {[this] {
                                                      drag({160, 300}, {160, 180});
                                                  },
                                                  [this] {
                                                      back();
                                                      seconds(1);
                                                  }};
    for (const auto& distract : distractions) {
        // Each round launches the game anew with nine hints, so the count is 8 after the request
        // both times.
        startInALevel("-HintCount 9");
        distract();
        SolvingBox::showForHint();
        EXPECT_EQ(running::model()->getHintManager()->getCount(), 8);
        // Both conditions count: the box must be gone and the controller must have stopped
        // solving. A hint that hangs shows up as a timeout here.
        EXPECT_TRUE(until([] {
            return boxes().find("solving") == std::string::npos && !running::controller()->isSolving();
        })) << boxes();
    }
}

TEST_F(WholePuzzle, HelpsShowTheFirstShapeWhereAllAreBuiltFromTheSameBlocks) {
    startWith("-UnlockedLevelPack 4\n-StartOption none");
    ASSERT_TRUE(call("level", "5-21"));
    ASSERT_TRUE(tap("call-for-action/boxButton"));
    seconds(2);
    ASSERT_TRUE(running::blockSet());
    // Takes a copy, moves it to a common origin and sorts it, so that two lists are equal if they
    // form the same shape, wherever it lies and in whatever order the cells come.
    const auto asSeen = [](Points cells) {
        BoardMath::normalizePoints(cells);
        GameBoardManager::sortPoints(cells);
        return cells;
    };
    Points onDisc = running::scene()->getBlockShapePreview()->getSolutionShapePoints();
    // The disc's cells have to be turned by the set's direction before they can be compared with
    // the mode's shape.
    for (engine::Vec2& cell : onDisc) cell = BoardMath::rotateFrom(running::blockSet()->getDirection(), cell);
    EXPECT_EQ(asSeen(onDisc), asSeen(running::mode()->getCurrentShapePoints())) << "the start box showed it so";

    const auto ghosts = [] {
        return std::ranges::count_if(running::board()->getChildren(), [](const auto& child) {
            return dynamic_cast<engine::RenderTexture*>(child.get()) != nullptr;
        });
    };
    // Other render textures may already hang on the board, so the test looks for a rise in their
    // number and not for a fixed count.
    const auto before = ghosts();
    seconds(20);
    EXPECT_GT(ghosts(), before);
}

TEST_F(WholePuzzle, NoDropFollowsALostLevel) {
    startInALevel();
    running::controller()->showGameOverLayer(QRVGameplayController::GameOverReason::Spikes);
    running::board()->dropDown();
    EXPECT_FALSE(running::board()->isDroppingDown());
}

TEST_F(WholePuzzle, ALostPieceStaysInSightWhileTheBoardStillTurns) {
    startInALevel();
    running::scene()->setBoardFacingRotation(BlockDirection::UP);
    // Sets the board turning, and the level is lost in the very next call, before a frame has
    // passed. That is the overlap under test.
    running::scene()->rotateDown();
    running::controller()->showGameOverLayer(QRVGameplayController::GameOverReason::NoSolution);
    seconds(2);
    EXPECT_LT(running::scene()->boardRise, Block::size) << "it ends up at the top, above the box";
}

TEST_F(WholePuzzle, StoredNonsenseCountsAsTheNearestSense) {
    forgive("can't be");
    startWith(
        "-UnlockedLevelPack -1\n-HintCount 2147483647\n-MoveSensitivity 900\n-LevelStarPercentage 4\n1000 70 1001 "
        "-2147483647");
    ASSERT_TRUE(solveLevel());
    const PackProgress progress(running::model()->getLevelPack(0));
    // Level 0 keeps two stars for its 70. The two finished levels are that one and the one just
    // solved, so the negative score at 1001 has not counted as a finished level.
    EXPECT_EQ(progress.getStars(0), 2);
    EXPECT_EQ(progress.countFinished(), 2);
}

TEST_F(WholePuzzle, MakesDoWithoutItsSceneFiles) {
    // Three kinds of damage: a scene that lacks most of its parts, an empty file, and one cut off
    // in the middle of a word.
    writeBesideStore("scenes/button/scene.txt",
                     "view -bounds 2 0 0 384 667\nimage -name buttonShadow -rect 2 77 96 307 156\n");
    writeBesideStore("scenes/hint-options/scene.txt", "");
    writeBesideStore("scenes/reward/scene.txt", "view -bou");
    startInALevel();
    run().allowError("scenes/");
    running::controller()->showHintOptionsLayer();
    running::controller()->showRewardLayer(running::scene()->createHintButton(true, 100));
    seconds(1);
    modal::MessageRegistry::getInstance()->hideAll();
    // Solving twice also takes the game through the way from one level to the next with the
    // damaged scenes.
    EXPECT_TRUE(solveLevel());
    EXPECT_TRUE(solveLevel());
}

TEST_F(WholePuzzle, NamesAnEmptyLevelFile) {
    writeBesideStore("levels/0/level3.plist", "");
    startWith("-StartOption none");
    // Made after the launch, so that it counts just what the lookup below reports: one line,
    // neither silence nor a flood.
    ErrorLines errors;
    EXPECT_FALSE(running::model()->getLevelDef(GameLevelId::create(0, 3)));
    EXPECT_EQ(errors.count(), 1u);
}

TEST_F(WholePuzzle, TheEditorsControlsAnswer) {
    startWith("-StartOption none");
    seconds(2);
    // Both controls write to the same string, so its final content proves the order of the calls
    // as well as their values.
    std::string heard;
    auto* button = engine::autoreleased(new EditorButtonWidget("Save", [&] { heard += "saved "; }));
    auto* counter = engine::autoreleased(
        new EditorCounterWidget("Size", [&](engine::IntObject* value) { heard += std::to_string(value->getValue()); }));
    button->init();
    counter->init();
    muvex::nodehelper::set(button)->pos({160, 300})->add(running::scene());
    muvex::nodehelper::set(counter)->pos({280, 200})->add(running::scene());
    run().press({160, 300});
    run().frame();
    EXPECT_TRUE(button->isHighlighted());
    run().release();
    run().frame();
    EXPECT_FALSE(button->isHighlighted());
    // 222 takes one away and 254 adds one. The first tap finds nothing to take away and reports no
    // value, the next two report 1 and 2, and the last reports 1 again: four taps, but "121".
    for (const float x : {222, 254, 254, 222}) tap(engine::Vec2(x, 200));
    EXPECT_EQ(heard, "saved 121");
}

}  // namespace
