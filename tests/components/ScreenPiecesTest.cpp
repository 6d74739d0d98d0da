/*
 * Puts single pieces of screens on a stage with a notched display and checks their place, their
 * size and their answers to touches. The first tests measure in world coordinates, so that a
 * parent's own position does not matter. The later ones stack layers to see which of them a tap
 * reaches, and let time pass in the middle of a slide.
 */
#include "common/view/screens/AnyTouch.h"
#include "common/view/screens/Backdrops.h"
#include "common/view/screens/GameOverHeadings.h"
#include "common/view/screens/SlidingPanel.h"
#include "tests/components/ComponentStage.h"

namespace {

using engine::Node;
using engine::Vec2;

struct ScreenPiecesTest : ComponentStage {
    ScreenPiecesTest() : ComponentStage(notched()) {}

    // Takes the node's lower left corner to the world but its size as it is, so it holds for nodes
    // that are not scaled.
    static engine::Rect onScreen(const Node* node) { return {node->convertToWorldSpace({}), node->getContentSize()}; }
};

TEST_F(ScreenPiecesTest, BackdropAndBandReachTheEdgesWhereverTheirParentLies) {
    // The first is the whole display and the second the part within the safe area; the band has to
    // fill what lies between their lower edges.
    const engine::Rect display = muvex::view::getVisibleRect(true), safe = muvex::view::getVisibleRect(false);
    for (Node* parent : {static_cast<Node*>(scene), addScreenLayer()}) {
        const engine::Rect backdrop = onScreen(common::addBackdrop(parent, {0, 0, 0, 255}));
        EXPECT_TRUE(backdrop.containsPoint(display.origin));
        EXPECT_TRUE(backdrop.containsPoint(display.origin + Vec2(display.size)));

        common::addUnsafeBand(parent);
        const engine::Rect band = onScreen(parent->getChildByName("unsafeBand"));
        EXPECT_TRUE(band.containsPoint(display.origin));
        EXPECT_NEAR(band.getMaxY(), safe.getMinY(), 0.01f);
    }
}

TEST_F(ScreenPiecesTest, GameOverHasHalfThePagesWidthHoweverShortItsWords) {
    Node* page = addScreenLayer();
    // A short and a long title must come out equally wide, so the width cannot follow from the
    // words.
    for (const char* title : {"Over", "The game is over"}) {
        const common::GameOverHeadings headings(page, {title, "Score", "Best", 32, 32});
        EXPECT_NEAR(muvex::nodehelper::width(headings.title), page->getContentSize().width / 2, 0.1f);
        EXPECT_LT(headings.score->getBoundingBox().getMaxY(), headings.title->getBoundingBox().getMinY());
    }
}

TEST_F(ScreenPiecesTest, AScreenThatWaitsForATouchAnswersOnceAndKeepsAllFromTheGame) {
    int game = 0, screen = 0, watcher = 0;
    common::takeTouches(addScreenLayer(), [&] { ++game; });
    Node* waiting = addScreenLayer();
    common::onFirstTouch(waiting, [&] { ++screen; });
    common::hearTouches(addScreenLayer(), [&] { ++watcher; });

    for (int i = 0; i < 2; ++i) run.tap(middleOf(waiting));
    // The top layer hears both taps and lets them through. The waiting screen answers the first,
    // yet keeps the second from the game as well; the game gets a tap once that screen is gone.
    EXPECT_EQ(std::tuple(game, screen, watcher), std::tuple(0, 1, 2));
    waiting->removeFromParent();
    run.tap(middleOf(scene));
    EXPECT_EQ(game, 1);
}

TEST_F(ScreenPiecesTest, APanelFinishesItsSlideBeforeItFollowsTheLastWish) {
    struct Strip : common::SlidingPanel {
        Strip() : SlidingPanel(engine::EaseType::Linear) { setVisible(false); }
        Vec2 getHiddenPosition() const override { return {0, -50}; }
    };
    auto* strip = engine::autoreleased(new Strip);
    strip->setPanelVisiblePosition({0, 100});
    scene->addChild(strip);

    strip->setPanelVisible(true);
    wait(0.2f);
    // The wish to hide comes 0.2 s into the slide up. After 0.45 s the strip is beyond 80 on its
    // way from -50 to 100, so it did not turn round; it goes down afterwards and is hidden at the
    // end.
    strip->setPanelVisible(false);
    wait(0.25f);
    EXPECT_GT(strip->getPositionY(), 80);
    wait(0.7f);
    EXPECT_FALSE(strip->isVisible());
    EXPECT_EQ(strip->getPosition(), Vec2(0, -50));
}

}  // namespace
