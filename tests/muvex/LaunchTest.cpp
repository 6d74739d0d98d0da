/*
 * Launches a small game offscreen and checks what it finds: the design area for each orientation
 * and notch, a ground that fills the picture, and a clock that stops in the background. The second
 * half follows TimedSwitch, which reports a new value after a delay and hangs on its node
 * meanwhile. Time passes in frames that the tests ask for, so delays are counted in frames, 60 to
 * the second. Tests that launch the game with a notch or in several shapes reset VisibleRect at
 * the end.
 */
#include "engine/app/Director.h"
#include "engine/files/Files.h"
#include "muvex/Main.h"
#include "muvex/utils/TimerUtils.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/render/nodehelper.h"
#include "muvex/view/GameplayScene.h"
#include "muvex/view/widgets/TimedSwitch.h"
#include "tests/muvex/Play.h"

#include <gmock/gmock.h>

using namespace muvex;
using testing::ElementsAre;

namespace {

struct Game : Main {
    explicit Game(bool landscape) : landscape(landscape) {}
    void createOrientation() override { landscape ? createLandscapeOrientation() : Main::createOrientation(); }
    void init() override {
        timehelper::init();
        // Copied during init, so that the test can tell that the measures were already right at
        // this point.
        screen = nodehelper::vr;
        engine::Director::get().runWithScene(engine::Scene::create());
    }
    bool landscape;
    // Static because the run owns the game, and the test has no pointer to it.
    static engine::Rect screen;
};
engine::Rect Game::screen;

engine::Run::Settings offscreen(float safeTop) {
    engine::Run::Settings settings;
    settings.offscreen = true;
    settings.safeTop = safeTop;
    return settings;
}

}  // namespace

TEST(Launch, EveryScreenGetsItsDesignArea) {
    // With a notch of 96 pixels the design height grows to 480 / 0.9, about 533.3, so that nine
    // tenths of it are still 480.
    const struct {
        bool landscape;
        float notch;  // pixels
        engine::Size design;
    } CASES[] = {{false, 0, {320, 480}}, {false, 96, {320, 480 / 0.9f}}, {true, 0, {480, 320}}};
    for (const auto& test : CASES) {
        // A fresh run for each case; it ends before the next one begins.
        engine::Run run(offscreen(test.notch));
        ASSERT_TRUE(run.start([&] { return std::make_unique<Game>(test.landscape); }));
        const auto& director = engine::Director::get();
        EXPECT_EQ(director.getView()->getTitle(), "Game");
        EXPECT_FLOAT_EQ(director.getWinSize().width, test.design.width);
        EXPECT_FLOAT_EQ(director.getWinSize().height, test.design.height);
        EXPECT_EQ(director.getContentScaleFactor(), 2);
        EXPECT_EQ(Game::screen, VisibleRect::getVisibleRect()) << "known before the game begins";
        EXPECT_THAT(engine::Files::get().getSearchPaths(), ElementsAre("normal", "nonspritesheet", "illustrator"));
        EXPECT_TRUE(run.errors().empty());
    }
    // These measures are static and would otherwise carry over to the next test.
    VisibleRect::reset();
}

TEST(Launch, TheGroundOfAGameReachesUnderTheNotch) {
    engine::Run run(offscreen(96));
    ASSERT_TRUE(run.start([] { return std::make_unique<Game>(false); }));
    run.frame();
    auto* stage = autoreleased(new GameplayScene);
    stage->init(engine::ColorRgba(255, 255, 255, 255));
    engine::Director::get().getRunningScene()->addChild(stage);
    const engine::Image picture = run.picture();
    // The ground is opaque white, so a single byte below 255, under the notch or elsewhere, fails
    // the test.
    EXPECT_EQ(std::ranges::count(picture.pixels, 255), std::ssize(picture.pixels));
    VisibleRect::reset();
}

TEST(Launch, TheClockOfPlayStandsStillInTheBackground) {
    engine::Run run(offscreen(0));
    ASSERT_TRUE(run.start([] { return std::make_unique<Game>(false); }));
    const auto inactive = timehelper::getInactiveMillis();
    run.frames(60);
    const auto active = timehelper::getActiveMillis();
    run.background(5);
    EXPECT_EQ(timehelper::getActiveMillis(), active);
    // The 5 seconds away are added to the inactive time as 5000 ms, while the active time stays
    // where it was.
    EXPECT_EQ(timehelper::getInactiveMillis(), inactive + 5000);
    // Play is going on already, so one more resume must not shift the clock.
    timehelper::resume();
    EXPECT_EQ(timehelper::getActiveMillis(), active);

    TimeConstraint gate(1500);
    EXPECT_TRUE(gate.canAct());
    gate.act();
    // 1500 ms are 90 frames: after 89 about 1483 ms have passed, after two more about 1517.
    run.frames(89);
    EXPECT_FALSE(gate.canAct());
    run.frames(2);
    EXPECT_TRUE(gate.canAct());
    EXPECT_FALSE(engine::Director::get().isPaused());
}

// --- Values that follow with a delay ---

using TimedSwitchTest = Play;

TEST_F(TimedSwitchTest, EveryChangeIsReportedAfterItsDelayAndThenTheNext) {
    std::vector<int> reported;
    auto* node = engine::Node::create();
    scene->addChild(node);
    const AtomicRef<TimedSwitch<int>*> level = TimedSwitch<int>::create(
        node, [&](int value) { reported.push_back(value); }, 0.5f, 1);
    // The value is 1 from the start, so nothing is under way.
    level->set(1);
    EXPECT_FALSE(level->isSwitchingState());
    level->set(2);
    run.frames(15);
    // Set while 2 is still waiting. It neither replaces 2 nor shares its delay: 2 comes after 30
    // frames, within the 33 run by then, and 3 about 30 frames later, within 64.
    level->set(3);
    run.frames(18);
    EXPECT_THAT(reported, ElementsAre(2));
    run.frames(31);
    EXPECT_THAT(reported, ElementsAre(2, 3));
    EXPECT_FALSE(level->isSwitchingState());
    // The switch hangs on the node as its user object during a change and lets go afterwards.
    EXPECT_EQ(node->getUserObject(), nullptr);

    level->toggle();
    node->removeFromParent();
    run.frames(60);
    EXPECT_THAT(reported, ElementsAre(2, 3)) << "nobody sees it any more";
    // The reference left is the test's own; the cancelled change keeps none.
    EXPECT_EQ(level->getReferenceCount(), 1u);
}

// Built on Stage rather than Play, so that the test can end a scheduler of its own.
struct EndingGame : Stage {};

TEST_F(EndingGame, ChangesUnderWayKeepNothingAlive) {
    const AtomicRef<engine::Node*> node = engine::Node::create();
    const AtomicRef<TimedSwitch<bool>*> light = TimedSwitch<bool>::create(node, nullptr, 1, false);
    {
        // Ends with the block, in the middle of a change of one second. The node has to let go of
        // the switch even so.
        EventScheduler scheduler;
        light->toggle();
        EXPECT_EQ(node->getUserObject(), light);
    }
    EXPECT_EQ(node->getUserObject(), nullptr);
}

TEST_F(TimedSwitchTest, ANodesOwnDataStaysWithIt) {
    run.allowError("TimedSwitch");
    bool on = false;
    auto* button = engine::Node::create();
    // The place where a switch would hang itself is taken, and the data there must survive.
    button->setUserObject(autoreleased(new engine::Ref));
    scene->addChild(button);
    auto* data = button->getUserObject();
    // Nobody here keeps the switch, yet its change has to arrive.
    TimedSwitch<bool>::create(
        button, [&](bool value) { on = value; }, 0, false)
        ->toggle();
    run.frames(2);
    EXPECT_TRUE(on);
    EXPECT_EQ(button->getUserObject(), data);
}
