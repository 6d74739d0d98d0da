/*
 * Fixes what happens within one frame and in which order: touches first, then queued work,
 * actions, updates and intervals, then drawing. Nodes and touch listeners write words into a
 * shared log, which the tests compare after driving frames by hand. Further tests hold input,
 * scene changes, pauses and the background to the same 60 steps a second, however many pictures a
 * display shows. Setup can write to the log too, so some tests clear it before the part they look
 * at.
 */
#include "engine/actions/GroupActions.h"
#include "engine/actions/LookActions.h"
#include "engine/actions/StepActions.h"
#include "engine/app/Application.h"
#include "engine/app/Director.h"
#include "engine/app/FramePacer.h"
#include "engine/app/InputQueue.h"
#include "engine/base/Clock.h"
#include "engine/frame/MainThreadQueue.h"
#include "engine/ui/ScrollView.h"
#include "tests/Stage.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;

namespace {

using Lines = std::vector<std::string>;

// Writes its life as words into a log that it holds by reference, so the log has to outlive the
// node. The constructor hands the node to the autorelease pool; after that its parent keeps it
// alive.
class LoggingNode : public Node {
public:
    explicit LoggingNode(Lines& log) : log_(log) { autorelease(); }
    ~LoggingNode() override { log_.push_back("destroy"); }
    void update(float) override { log_.push_back("update"); }
    void draw(Renderer*, const Mat4&, std::uint32_t) override { log_.push_back("draw"); }
    void onEnter() override {
        log_.push_back("enter");
        Node::onEnter();
    }

private:
    Lines& log_;
};

TouchListener* logTouches(Lines& log) {
    TouchListener* listener = TouchListener::create();
    // The comma expression logs first and then answers true, which claims the touch for the moves
    // and the end that follow.
    listener->onTouchBegan = [&log](Touch*, Event*) { return log.push_back("began"), true; };
    listener->onTouchMoved = [&log](Touch* touch, Event*) {
        log.push_back("moved to " + std::to_string(int(touch->getLocation().x)));
    };
    listener->onTouchEnded = [&log](Touch*, Event*) { log.push_back("ended"); };
    listener->onTouchCancelled = [&log](Touch*, Event*) { log.push_back("cancelled"); };
    return listener;
}

class FrameTest : public Stage {
protected:
    Lines log;
    Director& director = Director::get();
};

TEST_F(FrameTest, EverythingHasItsPlaceInTheFrame) {
    auto* node = new LoggingNode(log);
    scene->addChild(node);
    node->scheduleUpdate();
    node->schedule("interval", [&](float) {
        log.push_back("interval");
        Scene* next = Scene::create();
        next->addChild(new LoggingNode(log));
        // The scene is replaced in the middle of the frame, yet the old one has to live until
        // after drawing: the new node's enter and draw come before the old node's destroy.
        director.replaceScene(next);
    });
    node->runAction(Call::create([&] { log.push_back("action"); }));
    director.getInput().add(logTouches(log), node);
    MainThreadQueue::add([&] { log.push_back("queue"); });
    log.clear();

    run.press({10, 10});
    run.frame();
    EXPECT_THAT(log, ElementsAre("began", "queue", "action", "update", "interval", "enter", "draw", "destroy"));
}

TEST_F(FrameTest, FramesWithoutAPictureShareAFingersWay) {
    director.getInput().add(logTouches(log), scene);
    InputQueue input;
    input.press(0, {0, 10});
    input.deliver();
    input.move(0, {60, 10});
    input.release(0);
    const auto picture = [&] {
        // The argument counts the frames left until the next picture, this one included. A way of
        // 60 is shared as 60 / 3, then 40 / 2, then 20 / 1, so each frame moves by 20.
        for (int framesOfPicture : {3, 2, 1}) input.deliver(framesOfPicture);
    };
    picture();
    EXPECT_THAT(log, ElementsAre("began", "moved to 20", "moved to 40", "moved to 60", "ended"));

    log.clear();
    input.press(0, {0, 10});
    picture();
    input.move(0, {60, 10});
    picture();
    // Nothing has moved, so this picture logs nothing. The 30 units after it are shared evenly
    // again, 10 a frame, and the end waits for the last one.
    picture();
    input.move(0, {90, 10});
    input.release(0);
    picture();
    EXPECT_THAT(log, ElementsAre("began", "moved to 20", "moved to 40", "moved to 60", "moved to 70", "moved to 80",
                                 "moved to 90", "ended"))
        << "after a rest it has no pace that it could keep";
}

TEST_F(FrameTest, AFlickSendsAListAsFarOnASlowMachine) {
    // Returns how far the list has come after a flick on a machine that shows one picture every
    // framesOfPicture frames and whose finger data is sincePicture frames old by then. With 4 and
    // 3.6 the first picture knows the finger as it was at 0.4 frames: y = 100 + 120 * 0.05 = 106.
    const auto glide = [&](int framesOfPicture, double sincePicture) {
        auto* list = ScrollView::create();
        list->setContentSize({320, 480});
        list->setInnerContainerSize({320, 20000});
        scene->addChild(list);
        list->setInnerContainerPosition({0, -10000});
        run.frames(2);
        InputQueue input;  // 120 units in 8 frames; a picture hears of what was done since the last one
        // Pictures go on up to frame 240, four seconds, so the list can run out long after the
        // finger has left.
        for (int picture = 1; picture * framesOfPicture < 240; ++picture) {
            const double now = picture * framesOfPicture - sincePicture;
            if (picture == 1) input.press(0, {160, 100});
            input.move(0, {160, 100 + 120 * float(std::min(now / 8, 1.0))});
            if (now >= 8) input.release(0);
            for (int left = framesOfPicture; left > 0; --left) input.deliver(left), run.frame();
        }
        const float way = list->getInnerContainerPosition().y + 10000;
        list->removeFromParent();
        return way;
    };
    for (int framesOfPicture : {1, 2, 4})
        for (double share : {0.1, 0.5, 0.9})
            EXPECT_NEAR(glide(framesOfPicture, share * framesOfPicture), 347, 5) << framesOfPicture << " " << share;
}

TEST_F(FrameTest, AFingerMovesOnceAFrame) {
    director.getInput().add(logTouches(log), scene);
    run.press({10, 10});
    run.frame();
    // Moves of zero frames run no frame, so 20, 30 and 40 are overtaken by 50 before the listener
    // hears of them. The move from 50 to 70 takes two frames and passes through 60.
    for (int x : {20, 30, 40}) run.move({float(x), 10}, 0);
    run.move({50, 10}, 1);
    run.move({70, 10}, 2);
    run.release();
    run.tap({10, 10});
    EXPECT_THAT(log, ElementsAre("began", "moved to 50", "moved to 60", "moved to 70", "ended", "began", "ended"));
}

TEST_F(FrameTest, SecondsAreSixtyFrames) {
    int updates = 0;
    float time = 0;
    scene->schedule("count", [&](float dt) { ++updates, time += dt; });
    const auto start = Clock::millis();
    run.frames(60);
    EXPECT_EQ(updates, 60);
    EXPECT_NEAR(time, 1, 1e-4);
    // A frame is 16.67 ms, no whole number. Cutting each to 16 would give 960, so the clock has to
    // carry the rest along.
    EXPECT_EQ(Clock::millis() - start, 1000);
}

TEST_F(FrameTest, PausingStopsTimeButNeitherPicturesNorLoads) {
    auto* node = new LoggingNode(log);
    scene->addChild(node);
    node->scheduleUpdate();
    log.clear();
    director.pause();
    MainThreadQueue::add([&] { log.push_back("queue"); });
    run.frame();
    EXPECT_THAT(log, ElementsAre("queue", "draw"));
    director.resume();
    run.frame();
    EXPECT_THAT(log, ElementsAre("queue", "draw", "update", "draw"));
}

// A pause with a scheduler and an action manager of its own: its layer fades, hands the time back and goes.
TEST_F(FrameTest, APauseLayerWithItsOwnTimeLeavesNothingBehind) {
    int played = 0;
    scene->schedule("play", [&](float) { ++played; });
    // Held here so that the game's scheduler and action manager survive while the director has
    // others.
    RefPtr<Scheduler> playScheduler = director.getScheduler();
    RefPtr<ActionManager> playActions = director.getActionManager();

    RefPtr<ActionManager> pauseActions = ActionManager::create();
    director.setScheduler(Scheduler::create());
    director.setActionManager(pauseActions);
    // Ties the new action manager to the new scheduler, so the layer's actions take their time
    // from it and not from the game's.
    director.getScheduler()->scheduleUpdate(pauseActions, 0, false, [&](float dt) { pauseActions->update(dt); });
    Node* layer = Node::create();
    layer->setName("pause");
    scene->addChild(layer);
    run.frames(10);
    EXPECT_EQ(played, 0);

    const auto handBack = [&] {
        director.setScheduler(playScheduler);
        director.setActionManager(playActions);
    };
    // handBack runs inside an update of the very scheduler that it takes away, and RemoveSelf, the
    // next step of the same sequence, still has to be carried out.
    layer->runAction(Sequence::create({FadeOut::create(0.1f), Call::create(handBack), RemoveSelf::create()}));
    run.frames(20);
    EXPECT_EQ(scene->getChildByName("pause"), nullptr);
    EXPECT_GT(played, 10);
}

TEST_F(FrameTest, AFadeSwapsScenesInTheMiddleAndEndsOnce) {
    struct Next : Scene {
        void onEnterTransitionDidFinish() override { ++finished; }
        int finished = 0;
    };
    auto* next = new Next;
    // Made with new because of the subclass, the scene gets its autorelease and init by hand.
    next->autorelease();
    next->init();
    director.replaceScene(next, 0.5f);
    // The fade takes 30 frames with the swap at about the 15th, so 14 frames lie before it and 16
    // after it. The last check comes 16 frames beyond the end of the fade, which shows that the
    // finish isn't repeated.
    run.frames(14);
    EXPECT_EQ(director.getRunningScene(), scene);
    run.frames(2);
    EXPECT_EQ(director.getRunningScene(), next);
    EXPECT_TRUE(next->isRunning());
    EXPECT_EQ(next->finished, 0);
    run.frames(30);
    EXPECT_EQ(next->finished, 1);
}

TEST(Background, HooksCancelTouchesAndLoseNoTime) {
    // Static because the hooks of a local class can't use an automatic variable of the function
    // around it.
    static Lines log;
    struct Game : Application {
        bool didFinishLaunching() override {
            Director::get().setView(View::create("Game"));
            Director::get().runWithScene(Scene::create());
            // runWithScene doesn't enter the scene at once: it isn't running yet inside this hook,
            // but it is when start has returned.
            log.push_back(Director::get().getRunningScene()->isRunning() ? "entered too early" : "launched");
            return true;
        }
        void didEnterBackground() override { log.push_back("background"); }
        void willEnterForeground() override { log.push_back("foreground"); }
    };
    engine::Run run({.offscreen = true});
    ASSERT_TRUE(run.start([] { return std::make_unique<Game>(); }));
    Scene* scene = Director::get().getRunningScene();
    EXPECT_TRUE(scene->isRunning());
    Director::get().getInput().add(logTouches(log), scene);
    // This also holds for the first frame after the minute in the background: the time away
    // reaches the clock but not the updates.
    scene->schedule("dt", [&](float dt) { EXPECT_FLOAT_EQ(dt, 1.0f / 60); });
    run.press({10, 10});
    run.frame();
    const auto left = Clock::millis();
    run.background(60);
    EXPECT_EQ(Clock::millis() - left, 60'000);
    // The touch was cancelled on the way out and back, so this release adds no ended to the log.
    run.release();
    run.frame();
    run.close();
    EXPECT_THAT(log, ElementsAre("launched", "began", "background", "cancelled", "foreground", "background"));
}

TEST(FramePacer, GivesSixtyUpdatesASecondOnAnyDisplay) {
    struct Display {
        double hertz;
        bool paced;
        int updatesInTenSeconds;
    };
    // Below 60 Hz a picture has to bring more than one update: 30 Hz needs two each. At 10 Hz six
    // would be due, but 400 updates over 100 pictures mean four each, so a very slow display falls
    // behind. At 1000 Hz most pictures bring none.
    for (auto [hertz, paced, expected] : {Display{60, true, 600},
                                          {59.95, true, 599},
                                          {50, true, 600},
                                          {75, true, 600},
                                          {144, false, 600},
                                          {30, false, 600},
                                          {1000, true, 600},
                                          {10, false, 400}}) {
        FramePacer pacer(paced);
        int updates = 0;
        for (int picture = 0; picture < int(hertz * 10); ++picture) updates += pacer.due(1 / hertz);
        EXPECT_NEAR(updates, expected, 3) << hertz << " Hz";
    }
}

}  // namespace
