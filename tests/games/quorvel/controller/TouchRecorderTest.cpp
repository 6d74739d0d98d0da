/*
 * Records a short drag, saves it to a file, loads it and plays it back, and checks that a touch
 * listener hears the same touches again. The listener writes into the same list as a ticking node,
 * so the list also shows what ran while the touches were played.
 */
#include "engine/input/InputDispatcher.h"
#include "engine/scene/Node.h"
#include "muvex/utils/TimerUtils.h"
#include "quorvel/controller/input/TouchRecorder.h"
#include "tests/muvex/Play.h"

#include <gmock/gmock.h>

using quorvel::TouchRecorder;
using testing::ElementsAre;

using TouchRecorderTest = Play;

TEST_F(TouchRecorderTest, RecordedTouchesAreMadeAgain) {
    muvex::timehelper::init();
    std::vector<std::string> heard;
    engine::Vec2 last;
    const auto hear = [&](const char* what) {
        return [&heard, &last, what](engine::Touch* touch, engine::Event*) {
            heard.emplace_back(what);
            last = touch->getLocation();
            return true;
        };
    };
    auto* player = engine::TouchListener::create();
    player->onTouchBegan = hear("began");
    player->onTouchMoved = hear("moved");
    player->onTouchEnded = hear("ended");
    engine::InputDispatcher::get().add(player, 1);

    TouchRecorder recorder;
    recorder.start();
    run.press({100, 200});
    run.frames(6);
    run.move({130, 240}, 2);
    run.release();
    run.frame();
    recorder.stop("recording/touches.txt");
    EXPECT_TRUE(recorder.getRecords().empty());
    heard.clear();

    recorder.load("recording/touches.txt");
    // The press, two frames of moving and the release make four records.
    ASSERT_EQ(recorder.getRecords().size(), 4u);
    EXPECT_EQ(recorder.getRecords().front().time, 0);
    auto* resting = engine::Node::create();
    scene->addChild(resting);
    // The node given to play() rests until the last touch is made: its tick is scheduled before,
    // but is first heard after "ended".
    resting->schedule("tick", [&](float) { heard.emplace_back("tick"); });
    recorder.play(resting);
    run.frames(5);
    EXPECT_THAT(heard, ElementsAre("began"));
    run.frames(10);
    resting->unschedule("tick");
    // Later ticks are cut off, as their number does not matter.
    heard.resize(5);
    EXPECT_THAT(heard, ElementsAre("began", "moved", "moved", "ended", "tick"));
    EXPECT_NEAR(last.x, 130, 0.1f);
    EXPECT_NEAR(last.y, 240, 0.1f);
}
