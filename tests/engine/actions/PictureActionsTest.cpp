/*
 * Runs actions that change what a node shows and checks the node after each frame. An action's
 * first frame counts as no time passed, so it reaches its end one frame later than its length
 * suggests. The fixture makes a fresh texture and sprite for each test.
 */
#include "engine/actions/LookActions.h"
#include "engine/actions/StepActions.h"
#include "engine/scene/Animation.h"
#include "engine/scene/ProgressTimer.h"
#include "engine/scene/Sprite.h"
#include "tests/Stage.h"

#include <gmock/gmock.h>

using namespace engine;

namespace {

class PictureActionsTest : public Stage {
protected:
    // The names of the pictures shown in each frame.
    std::string show(FiniteAction* action, int frames) {
        std::string shown;
        sprite->runAction(action);
        for (int i = 0; i < frames; ++i) {
            run.frame();
            shown += sprite->getSpriteFrame() ? sprite->getSpriteFrame()->getName() : "-";
        }
        return shown;
    }

    Texture* texture = Texture::createEmpty(64, 64);
    Sprite* sprite = Sprite::createWithTexture(texture);
};

TEST_F(PictureActionsTest, AnAnimationShowsEachPictureForItsTimeAndServesAgain) {
    scene->addChild(sprite);
    const RefPtr<Animation> animation = Animation::create();
    for (const char* name : {"a", "b", "c"}) animation->addFrame(SpriteFrame::create(texture, {0, 0, 8, 8}, name));
    // Two frames a picture: three pictures fill six frames, and the last one stays for the other
    // two of the eight.
    animation->setDelayPerUnit(2.0f / 60);
    EXPECT_EQ(show(Animate::create(animation), 8), "aabbcccc");
    EXPECT_EQ(sprite->getContentSize(), Size(8, 8));
    EXPECT_EQ(show(Animate::create(animation)->reverse(), 8), "ccbbaaaa");
    animation->setLoops(2);
    EXPECT_EQ(show(Animate::create(animation), 13), "aabbccaabbccc");
}

TEST_F(PictureActionsTest, ATimerRunsToItsPercentAndFunctionsHearTheExactEnd) {
    ProgressTimer* timer = ProgressTimer::create(sprite);
    scene->addChild(timer);
    timer->setPercentage(20);
    timer->runAction(ProgressTo::create(0.1f, 80));
    std::vector<float> heard;
    // 0.07 s is 4.2 frames: values come at 0 to 4 frames and once more for the exact end, six in
    // all.
    timer->runAction(FloatAction::create(0.07f, 0, 1, [&](float value) { heard.push_back(value); }));
    run.frames(4);
    // Six frames lead from 20 to 80, and the fourth stands at three sixths: 20 + 60 * 0.5 = 50.
    EXPECT_NEAR(timer->getPercentage(), 50, 1e-3);
    run.frames(4);
    EXPECT_EQ(timer->getPercentage(), 80);
    EXPECT_THAT(heard, testing::SizeIs(6));
    EXPECT_EQ(heard.front(), 0);
    EXPECT_EQ(heard.back(), 1);
}

}  // namespace
