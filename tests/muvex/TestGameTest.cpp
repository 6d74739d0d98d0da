/*
 * Plays a small game offscreen and compares pictures, label texts and node positions with what a
 * player should see. start() opens a run and end() closes it, and an error line logged in between
 * fails the test. Nodes are looked up by name, and touches go to world positions. Time passes by
 * the frames that a test runs, so a wait stands between a gesture and the check of where its
 * animation ends.
 */
#include "engine/app/Run.h"
#include "engine/scene/Label.h"
#include "muvex/view/widgets/ScrollListWidget.h"
#include "tests/Folder.h"
#include "tests/Picture.h"
#include "tests/muvex/game/TestGame.h"

using namespace engine;

namespace {

struct PlayedGame : testing::Test {
    // The setup is a method of its own because ASSERT_TRUE returns from its function and can't be
    // used in a constructor.
    PlayedGame() { start(); }
    void TearDown() override { end(); }

    // A test may call this again after end(): the new Run replaces the old one, while the store
    // folder stays the same, so saved data carries over.
    void start() {
        engine::Run::Settings settings;
        settings.offscreen = true;
        settings.assets = {TEST_ASSETS "/shared", TEST_ASSETS "/quorvel"};
        settings.store = store.path;
        run = std::make_unique<engine::Run>(settings);
        ASSERT_TRUE(run->start([] { return std::make_unique<TestGame>(); }));
        run->frame();
    }
    void end() {
        // Closing comes first, so that lines logged while the game shuts down are counted too.
        run->close();
        for (auto& line : run->errors()) ADD_FAILURE() << "unexpected in the log: " << line;
    }

    static Node* at(const std::string& name) { return TestGame::find(name); }
    // The name has to be that of an existing Label; for another kind of node the cast gives null.
    static std::string textOf(const std::string& name) { return dynamic_cast<Label*>(at(name))->getString(); }
    static Vec2 middleOf(const std::string& name) {
        // Starts from the middle of the node's own box and converts it, so a tap hits the node
        // wherever its parents have moved it.
        return at(name)->convertToWorldSpace(Vec2(at(name)->getContentSize()) * 0.5f);
    }
    // Counts 60 frames to a second and drops a fraction: 0.5 seconds are 30 frames.
    void wait(float seconds) { run->frames(static_cast<int>(seconds * 60)); }

    Folder store;
    std::unique_ptr<engine::Run> run;
};

}  // namespace

TEST_F(PlayedGame, ShowsWhatTheFrameworkCanDo) {
    expectPicture(run->picture(), "game-first-frame");
    wait(2);
    expectPicture(run->picture(), "game-two-seconds-later");
}

TEST_F(PlayedGame, AButtonCountsTapsAndNothingElse) {
    const Vec2 button = middleOf("tap");
    run->tap(button);
    wait(0.1f);
    // Six frames after the tap the button is still in its jump; half a second later it has to be
    // back at exactly 1.
    EXPECT_NEAR(at("tap")->getScale(), 1.2f, 0.05f) << "jumps up";
    EXPECT_EQ(textOf("taps"), "Taps: 1");
    wait(0.5f);
    EXPECT_EQ(at("tap")->getScale(), 1);

    run->press(button);
    run->move(button + Vec2(31, 0), 5);
    run->release();
    wait(0.1f);
    EXPECT_EQ(textOf("taps"), "Taps: 1") << "the finger slid away";
}

TEST_F(PlayedGame, APanelRollsInAndLeavesWhenItIsNoLongerWanted) {
    const auto open = [this] {
        run->tap(middleOf("openPanel"));
        wait(0.6f);
        ASSERT_TRUE(at("panel"));
        EXPECT_FLOAT_EQ(at("panel")->getPositionX(), 120);
    };
    const auto drag = [this](float way) {
        run->press({200, 100});
        run->move({200 + way, 100}, 10);
        run->release();
        // Half a second lets a panel that is leaving finish its way before the caller looks for
        // it.
        wait(0.5f);
    };

    open();
    expectPicture(run->picture(), "game-panel");
    drag(45);
    ASSERT_TRUE(at("panel")) << "less than a quarter of the way";
    drag(60);
    EXPECT_FALSE(at("panel"));

    open();
    run->tap(middleOf("tap"));
    wait(0.5f);
    EXPECT_FALSE(at("panel"));
    EXPECT_EQ(textOf("taps"), "Taps: 0") << "the tap went to the panel";
}

TEST_F(PlayedGame, TheItemListSettlesOnTheNextItem) {
    const auto fling = [this](float way) {
        run->press({160, 270});
        run->move({160 + way, 270}, 12);
        run->move({160 + way, 270}, 12);  // stands still, so that it doesn't glide on
        run->release();
        wait(1.5f);
    };
    EXPECT_EQ(TestGame::currentItem, 0);
    // Items are 80 units apart. 0.3 of that, 24 units, is enough to move on to the next item,
    // while 0.1, 8 units, lets the list settle back on the same one.
    fling(-0.3f * 80);
    EXPECT_EQ(TestGame::currentItem, 1);
    EXPECT_NEAR(middleOf("items").x, 160, 0.1f);
    fling(-0.1f * 80);
    EXPECT_EQ(TestGame::currentItem, 1);

    // Item 1 stands in the middle at 160, so 80 units to the right lies item 2.
    run->tap({240, 270});
    EXPECT_EQ(TestGame::tappedItem, 2);
    expectPicture(run->picture(), "game-second-item");
}

TEST_F(PlayedGame, PagesTurnOneByOne) {
    const auto drag = [this](float way) {
        run->press({160, 188});
        run->move({160 + way, 188}, 12);
        run->move({160 + way, 188}, 12);
        run->release();
        wait(1);
    };
    // A drag of 40 units falls back and one of 60 turns the page, so the border lies in between.
    drag(-40);
    EXPECT_EQ(TestGame::currentPage, 0);
    drag(-60);
    EXPECT_EQ(TestGame::currentPage, 1);
    // Even 150 units turn one page and not two.
    drag(-150);
    EXPECT_EQ(TestGame::currentPage, 2);
    drag(-150);
    EXPECT_EQ(TestGame::currentPage, 2) << "there are no more";
    expectPicture(run->picture(), "game-last-page");
}

TEST_F(PlayedGame, APageThatATapStopsOnItsWayGoesOn) {
    auto* pages = dynamic_cast<muvex::ScrollListWidget*>(at("pages"));
    pages->autoScrollToPage(1);
    // The tap comes 0.2 seconds into the automatic scroll, while the list is between two pages. It
    // must not stay there after the finger is lifted, but arrive at page 1, at -200.
    wait(0.2f);
    run->tap({160, 188});
    wait(0.5f);
    EXPECT_EQ(TestGame::currentPage, 1);
    EXPECT_NEAR(pages->getInnerContainerPosition().x, -200, 0.1f);
}

TEST_F(PlayedGame, TheCrateFallsAndComesToRestOnTheGround) {
    EXPECT_GT(at("crate")->getPositionY(), 120);
    // Three seconds cover the fall and the settling. The height is compared to within one unit,
    // since a simulated body need not rest at an exact number.
    wait(3);
    EXPECT_NEAR(at("crate")->getPositionY(), 40, 1);
}

TEST_F(PlayedGame, ItKnowsAfterARestartWhatHappened) {
    run->tap(middleOf("tap"));
    run->tap(middleOf("tap"));
    end();
    start();
    EXPECT_EQ(textOf("starts"), "Starts: 2");
    EXPECT_EQ(textOf("taps"), "Taps: 2");
}
