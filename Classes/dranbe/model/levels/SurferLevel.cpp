/*
 * Keeps a heavy shark afloat on a balance joint while the water rolls by and the surfer's skeleton
 * loops. On completion the surfer cheers, and the shark gets its full weight back and sinks.
 */
#include "dranbe/model/Display.h"
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/Voices.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "engine/skeleton/SkeletonNode.h"

#include <cmath>

namespace dranbe::model {

using namespace engine;

// A shark waits under the surfer's wave. With a sausage on its nose it sinks.
class SurferLevel : public Level {
    void handleLevelLoaded() override {
        setBgColor(0xBDD5ED);
        setButtonsColor(0xBBBBBB);
        setForceSpikeFeedback(true);
        rollWaves(nodeOf(obstacle("water")));
        Obstacle* shark = solid("shark");
        LevelHelper::makeDynamic(shark, 1, 100);
        LevelHelper::createBalanceJoint(shark, {1, 1}, {40, 60});
        b2::FILTER.removeContactWith(shark->body, {b2::SAUSAGE});
        surfer_ = showAsSkeleton(solid("surferStatic"), "levels/levelSurfer/surfer", "torso");
        surfer_->setMix("surfing", "happy", 0.25f);
        surfer_->setAnimation("surfing", true);
    }

    // Ten waves a second pass to the left and a little upwards. The picture must repeat with this period.
    static void rollWaves(Node* water) {
        // Scales the wave's period with the picture: at half the width of 1286.325 a wave is half
        // as long and half as high.
        const Vec2 period = Vec2(30.814f, 1.247f) * (water->getContentSize().width * water->getScaleX() / 1286.325f);
        everyFrame(water, [=, start = water->getPosition(), share = 0.0f](float seconds) mutable {
            // Only the fraction is kept, so the water never strays more than one period. When it
            // wraps, say from 0.95 to 0.12, the picture jumps back by a whole wave, which doesn't
            // show because it repeats.
            share = std::fmod(share + 10 * seconds, 1.0f);
            water->setPosition(start + period * Vec2(2 - share, share));
        });
    }

    void handleLevelComplete() override {
        playOhSpeechSound();
        surfer_->setAnimation("happy", true);
        createSpeechBubbleImageOverSkeleton("smileIcon", "surferStatic");
        playOhSpeechSound();
        b2::steps()->removePreSolveListener(solid("shark"));
        // Gravity now pulls on the shark in full.
        solid("shark")->body->SetGravityScale(1);
        // A sausage that was released goes one layer behind the water, so it sinks out of sight
        // with the shark.
        if (Sausage* sausage = pin->getReleasedSausage())
            display()->setSausageNodeZOrder(sausage, nodeOf(obstacle("water"))->getLocalZOrder() - 1);
    }

    RefPtr<SkeletonNode> surfer_;
};

const LevelEntry<SurferLevel> SURFER("levelSurfer");

}  // namespace dranbe::model
