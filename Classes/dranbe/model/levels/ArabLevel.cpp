/*
 * Plays a short scene with two skeletons. The end of the intro gives the traveller a sad bubble; a
 * sausage on the spike moves the snake aside and sends him walking, and his arrival starts the
 * dance, which completes the level two seconds later.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/Voices.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "engine/skeleton/SkeletonNode.h"
#include "muvex/utils/render/ActionUtils.h"

namespace dranbe::model {

using namespace engine;
using namespace muvex;

// A snake lies between a traveller and his chest, until a sausage scares it off.
class ArabLevel : public Level {
    void handleLevelLoaded() override {
        setBgColor(0x86D4EA);
        // Sticking the sausage must not end the level yet: dance does that itself with
        // completeLevel(true), after the walk.
        setAllowCompleteLevel(false);
        traveller_ = showAsSkeleton(solid("arabStatic"), "levels/levelArab/arab", "torso");
        // One blend for each change, in the order in which the animations follow: idle, walk,
        // dance, celebrate.
        traveller_->setMix("idle", "walk", 0.25f);
        traveller_->setMix("walk", "dance", 0.25f);
        traveller_->setMix("dance", "celebrate", 0.25f);
        traveller_->setAnimation("idle", true);
        showAsSkeleton(solid("snakeStatic"), "levels/levelArab/snake", "head")->setAnimation("idle", true);
    }

    void handleIntroHidden() override {
        playAngrySound();
        createSpeechBubbleImageOverSkeleton("sadIcon", "arabStatic");
    }

    void handleSausageAttachedToSpike() override {
        actionhelper::newaction()->moveby(0.25f, Vec2(100, 0))->run(nodeOf(solid("snakeStatic")));
        traveller_->setAnimation("walk", true);
        // He stops 10 points left of the chest's position. The dance hangs on the callback, so it
        // waits for the walk to end.
        walkTo(traveller_, nodeOf(obstacle("chest"))->getPositionX() - 10, 3, [this] { dance(); });
    }

    void dance() {
        traveller_->setAnimation("dance", true);
        playHeySound();
        createSpeechBubbleImageOverSkeleton("happyIcon", "arabStatic");
        runLater(2, [this] {
            traveller_->setAnimation("celebrate", true);
            completeLevel(true);
        });
    }

    RefPtr<SkeletonNode> traveller_;
};

const LevelEntry<ArabLevel> ARAB("levelArab");

}  // namespace dranbe::model
