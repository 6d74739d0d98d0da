/*
 * Drives the menu, the chapter pages, the credits and the level lists by finger, and checks which
 * screen is up and which level is loaded. openChapters() or openLevels() puts a screen on the
 * stage and waits for it to settle; taps and swipes then aim at the place of a text. Stored
 * progress is written before a screen is opened. Many tests touch a screen that is already
 * leaving, or use two fingers, so the lengths of the waits matter.
 */
#include "engine/scene/Label.h"
#include "quorvel/model/levels/GameLevelId.h"
#include "quorvel/view/boxes/options/CreditsLayer.h"
#include "quorvel/view/menu/Character.h"
#include "quorvel/view/screens/ChapterSelectLayer.h"
#include "quorvel/view/screens/GameplaySelectLayer.h"
#include "quorvel/view/screens/MenuGameplayLayer.h"
#include "tests/games/quorvel/PuzzleStage.h"

namespace quorvel {
namespace {

using engine::Node;
using engine::Vec2;
using muvex::nodehelper;

// Fingers go where a player reads something.
struct HomeScreens : PuzzleStage {
    // Searches the whole stage for a label with exactly this text that is visible, and gives null
    // if there is none. "1" therefore doesn't match "Chapter 1".
    Node* findText(const std::string& text) {
        const auto says = [&](Node* node) {
            const auto* label = dynamic_cast<engine::Label*>(node);
            return label && label->getString() == text && label->isVisible();
        };
        return nodehelper::set(stage)->findchild(says, true);
    }
    // A missing text is recorded as a failure but doesn't stop the test: the caller goes on with
    // the point (0, 0). Ask findText() first where a text may rightly be absent.
    Vec2 placeOf(const std::string& text) {
        Node* label = findText(text);
        if (label) return middleOf(label);
        ADD_FAILURE() << "nobody can read \"" << text << '"';
        return {};
    }
    void tap(const std::string& text) { run.tap(placeOf(text)); }

    void openChapters(bool toMenu) {
        auto* chapters = engine::autoreleased(new ChapterSelectLayer);
        chapters->init();
        toMenu ? chapters->scrollToMenu() : chapters->scrollToLatestChapter();
        stage->addChild(chapters, 200);
        wait(1.5f);
    }
    // Packs count from 0 while the chapter titles count from 1. In the encoded ids used below, the
    // second level of pack 0 is 1001 and the first of pack 4 is 5000.
    void openLevels(int pack) {
        model->getGameLevelId()->setPack(pack);
        controller->showSelectLayer();
        wait(1.5f);
    }
    bool isLevelOffered() { return modal::MessageRegistry::getInstance()->getDisplayedMessage("call-for-action"); }
};

}  // namespace

// --- The menu ---

TEST_F(HomeScreens, TheMenusShapesAreOnePieceOfThreeToSixBlocks) {
    // Collects the sizes of all the shapes. The comparison at the end demands that no other size
    // occurs and also that each of the four turns up, which is why so many shapes are drawn.
    std::set<std::size_t> sizes;
    for (int i = 0; i < 200; ++i) {
        const Points shape = menu::Character::createRandomShape();
        sizes.insert(shape.size());
        EXPECT_EQ(shape.front(), Vec2(1, 1));
        for (std::size_t block = 0; block < shape.size(); ++block) {
            const Vec2 cell = shape[block];
            EXPECT_TRUE(cell.x >= 0 && cell.x <= 2 && cell.y >= 0 && cell.y <= 2);
            // The range from begin() to this iterator holds the blocks before the current one.
            // None of them may be the same cell, and one must be at distance 1, so sharing an
            // edge; a diagonal neighbour is about 1.41 away. As each block touches an earlier one,
            // the shape is in one piece.
            const auto earlier = shape.begin() + static_cast<std::ptrdiff_t>(block);
            EXPECT_EQ(std::count(shape.begin(), earlier, cell), 0);
            EXPECT_TRUE(block == 0 || std::any_of(shape.begin(), earlier,
                                                  [&](const Vec2& other) { return cell.distance(other) == 1; }));
        }
    }
    EXPECT_EQ(sizes, (std::set<std::size_t>{3, 4, 5, 6}));
}

TEST_F(HomeScreens, ADragThatBeginsOnTheMenusButtonTurnsThePage) {
    openChapters(true);
    // The place is kept, because the second swipe has to start on the same spot of the button as
    // the first.
    const Vec2 play = placeOf("Play");
    swipe(play, {0, 60}, 8);  // slides off
    EXPECT_TRUE(find<ChapterSelectLayer>());
    EXPECT_FALSE(controller->isLevelLoaded());

    // The same start with a long sideways way is a turn of the page, not a press, so the first
    // chapter comes into view.
    swipe(play, {-200, 0}, 30);
    EXPECT_TRUE(findText("Chapter 1"));
    swipe({100, 240}, {200, 0}, 30);
    tap("Play");
    wait(2);
    EXPECT_FALSE(find<ChapterSelectLayer>());
    EXPECT_TRUE(controller->isLevelLoaded());
}

// --- Chapters ---

TEST_F(HomeScreens, ChaptersTellHowFarThePlayerIsAndOpenWhenTheyAreReached) {
    stored(AppSession::UnlockedLevelPack)->setint(1);
    // Three levels of pack 1 have stars, with a gap between 2001 and 2005. The label below must
    // count the levels with stars, 3, and not go by the highest one.
    for (const int level : {2000, 2001, 2005}) stored(AppSession::LevelStarPercentage)->index(level)->setint(60);
    openChapters(false);
    EXPECT_TRUE(findText("Chapter 2"));
    EXPECT_TRUE(findText("3/" + std::to_string(model->getLevelPack(1)->getLevelCount(true))));

    const Vec2 middle(160, 240);
    swipe(middle, {-180, 0}, 30);
    EXPECT_TRUE(findText("Chapter 3"));
    run.tap(middle);
    wait(1.5f);
    EXPECT_TRUE(find<ChapterSelectLayer>()) << "the third chapter isn't open yet";
    EXPECT_TRUE(findText("Chapter 3"));

    swipe(middle, {180, 0}, 30);
    EXPECT_TRUE(findText("Chapter 2"));
    run.tap(middle);
    // The second tap lands on a screen that is on its way out, and the choice of pack 1 must come
    // through unchanged.
    run.tap(middle);  // it is leaving already
    wait(1.5f);
    EXPECT_FALSE(find<ChapterSelectLayer>());
    EXPECT_TRUE(find<GameplaySelectLayer>());
    EXPECT_EQ(model->getGameLevelId()->getPack(), 1);
}

TEST_F(HomeScreens, PlayCannotBePressedWhileItSlidesByBehindAChosenChapter) {
    openChapters(false);
    run.tap({160, 260});
    run.frames(8);
    // The label is looked up again after the eight frames because it is moving; a place taken
    // earlier would miss it.
    run.tap(placeOf("Play"));
    wait(2);
    EXPECT_TRUE(find<GameplaySelectLayer>());
    EXPECT_FALSE(controller->isLevelLoaded());
}

TEST_F(HomeScreens, TheWipeOfPlayLeadsNowhereOnceTheHomeScreenIsGone) {
    openChapters(true);
    tap("Play");
    // The tap has already begun the way into the level. The two seconds after the removal are as
    // long as the wait after which a normal tap on Play has loaded one, so a leftover step would
    // show.
    find<ChapterSelectLayer>()->removeFromParent();
    wait(2);
    EXPECT_FALSE(controller->isLevelLoaded());
}

TEST_F(HomeScreens, ASecondFingerBesidePlayOpensNoOptions) {
    openChapters(true);
    // Both fingers are down within the same frame, and finger 0, the one on Play, is lifted first.
    run.press(placeOf("Play"), 0);
    run.press(middleOf(find("settingsButton")), 1);
    run.frame();
    for (const int finger : {0, 1}) run.release(finger);
    run.frame();
    EXPECT_FALSE(isShown("more-options"));
    wait(3);
    EXPECT_FALSE(find<ChapterSelectLayer>());
    EXPECT_FALSE(isShown("more-options"));
}

TEST_F(HomeScreens, TheCreditsNameTheGameAndItsMakerWhateverTheirTextHolds) {
    engine::Files::get().writeText("services.txt", "services\n-Author Robin\n-FacebookPage http://127.0.0.1/f\n");
    // The reference keeps the layer alive after removeFromParent(), so that it can still be asked
    // for its avatar at the end.
    const engine::RefPtr<CreditsLayer> credits = engine::autoreleased(new CreditsLayer);
    credits->init({320, 250});
    stage->addChild(credits);
    const Node* disc = credits->getChildByName("circle");
    EXPECT_NEAR(nodehelper::width(const_cast<Node*>(disc)), 144, 0.5f) << "as large as there is room above the button";
    // 0.68 * 250 = 170, the height of the disc's middle in a box 250 high.
    EXPECT_NEAR(disc->getPositionY(), 0.68f * 250, 0.5f);
    EXPECT_TRUE(findText("Vindle! is a small game about a bird made of blocks. Made by Robin. Thank you for playing!"));

    credits->createAvatar();
    wait(1.2f);
    // Either greeting will do, so the test doesn't depend on which one is chosen.
    EXPECT_TRUE(findText("Hello!") || findText("Hi!"));
    credits->removeFromParent();
    wait(0.1f);
    EXPECT_FALSE(credits->getChildByName("avatar"));
}

TEST_F(HomeScreens, TheBirdOfTheCreditsStaysClearOfTheirButtonOnALongPhone) {
    engine::Files::get().writeText("services.txt", "services\n-FacebookPage http://127.0.0.1/f\n");
    const engine::RefPtr<CreditsLayer> credits = engine::autoreleased(new CreditsLayer);
    credits->init({0.95f * 216, 250});
    // 0.3 * 250 + 15 = 90. The box is only 0.95 * 216 = 205.2 wide here, and the disc's lower edge
    // must still lie above that line.
    const float top = 0.3f * 250 + 15;  // of the button
    EXPECT_GT(credits->getChildByName("circle")->getBoundingBox().getMinY(), top);
}

// --- Levels ---

TEST_F(HomeScreens, ATapOnAnOpenLevelOffersIt) {
    openLevels(0);
    // Both places are read before anything is touched, as the swipe below needs the spot of the
    // second level and not its text.
    const Vec2 second = placeOf("2"), sixth = placeOf("6");
    run.tap(sixth);
    wait(0.7f);
    EXPECT_FALSE(isLevelOffered()) << "it is closed";
    swipe(second, {0, 20}, 8);
    EXPECT_FALSE(isLevelOffered()) << "the finger went on";

    tap("2");
    wait(0.7f);
    EXPECT_TRUE(isLevelOffered());
    tap("Let's go");
    // While the screen leaves, the back button must be refused, or the level that was just chosen
    // could be lost.
    EXPECT_FALSE(find<GameplaySelectLayer>()->onBackButton()) << "it is leaving already";
    wait(2);
    EXPECT_FALSE(find<GameplaySelectLayer>());
    EXPECT_TRUE(controller->isLevelLoaded());
    EXPECT_EQ(model->getGameLevelId()->encode(), 1001);
}

TEST_F(HomeScreens, OfTwoQuickTapsOnLevelsTheFirstCounts) {
    openLevels(0);
    tap("2");
    wait(0.1f);
    // Comes 0.1 s after the first tap, before the offer has settled. Level 1 would give 1000 at
    // the end instead of 1001.
    tap("1");
    wait(0.7f);
    tap("Let's go");
    wait(2);
    EXPECT_EQ(model->getGameLevelId()->encode(), 1001);
}

TEST_F(HomeScreens, ALevelOnOfferStaysWhenAnotherFingerIsLifted) {
    openLevels(0);
    // Finger 1 rests on the way back before the level is tapped with the other finger. Its release
    // comes after the tap and must not count as a wish to leave.
    run.press({30, 437}, 1);  // on the way back
    run.frame();
    tap("2");
    run.release(1);
    wait(0.7f);
    EXPECT_TRUE(isLevelOffered());
}

TEST_F(HomeScreens, AfterTheLastChapterItsLevelsCanStillBePlayed) {
    stored(AppSession::UnlockedLevelPack)->setint(5);
    // Pack 5 lies one past the fifth chapter, which is pack 4. The list falls back to that
    // chapter, so its first level is 5000 and not 6000.
    openLevels(5);
    EXPECT_TRUE(findText("Chapter 5"));
    tap("1");
    EXPECT_EQ(model->getGameLevelId()->encode(), 5000);
    wait(0.7f);
    EXPECT_TRUE(isLevelOffered());
}

TEST_F(HomeScreens, RowsReachTheLowerEdgeOnceTheHeaderHasGone) {
    stored(AppSession::UnlockedLevelPack)->setint(1);
    openLevels(1);
    run.press({160, 100});
    run.frame();
    run.move({160, 300}, 20);
    wait(0.3f);
    run.release();
    wait(3);
    // Starts at 480, so the expectation also fails if no number is found at all. The loop asks
    // findText() before placeOf(), since a number that is out of the list would otherwise be
    // recorded as a failure.
    float lowest = 480;
    for (int level = 1; level <= 30; ++level) {
        if (findText(std::to_string(level))) lowest = std::min(lowest, placeOf(std::to_string(level)).y);
    }
    EXPECT_LT(lowest, 30);
}

TEST_F(HomeScreens, TheLastLevelLiesInViewOnceThePlayerHasReachedIt) {
    const int last = model->getLevelPack(4)->getLevelCount(true);
    // Levels count from 0 within the id: with 30 levels the last one would be 5029.
    stored(AppSession::LevelStarPercentage)->index(5000 + last - 1)->setint(50);
    openLevels(4);
    EXPECT_GT(placeOf(std::to_string(last)).y, stage->getBottomBannerAdHeight());
    swipe({160, 100}, {0, 200}, 8);  // the header goes
    wait(3);
    // The banner's height is added because the rows end above it; the last row's number may be up
    // to 10 off the 30 expected there.
    EXPECT_NEAR(placeOf(std::to_string(last)).y, stage->getBottomBannerAdHeight() + 30, 10);
}

}  // namespace quorvel
