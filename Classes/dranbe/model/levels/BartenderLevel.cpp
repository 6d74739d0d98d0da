/*
 * Swaps the still bartender for a skeleton at load and keeps its handle in bartender_, which the
 * spike handler later uses to change his mood. The handler relies on the load step having filled
 * that handle first.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/Voices.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "engine/skeleton/SkeletonNode.h"

namespace dranbe::model {

using namespace engine;

// He keeps a tidy bar, and doesn't care for a sausage on his best bottle.
class BartenderLevel : public Level {
    void handleLevelLoaded() override {
        setBgColor(0x033D58);
        setHintColor(0xDDDDDD);
        setForceSpikeFeedback(true);
        bartender_ = showAsSkeleton(solid("bartenderStatic"), "levels/levelBartender/bartender", "torso");
        // A blend belongs to one direction, so each pair is set both ways; otherwise the return
        // from the glance would lack its quarter-second mix.
        for (const char* other : {"stand", "pourBeer"}) {
            bartender_->setMix(other, "glanceLeft", 0.25f);
            bartender_->setMix("glanceLeft", other, 0.25f);
        }
        bartender_->setAnimation("stand", true);
    }

    void handleSausageAttachedToSpike() override {
        createSpeechBubbleImageOverSkeleton("pissedIcon", "bartenderStatic");
        playAngrySound();
        bartender_->setAnimation("wave", true);
    }

    RefPtr<SkeletonNode> bartender_;
};

const LevelEntry<BartenderLevel> BARTENDER("levelBartender");

}  // namespace dranbe::model
