/*
 * Holds the level open until a short scene has played. A sausage on the spike lets the bat fall
 * and sends the climber walking; his arrival calls celebrate, and two seconds later the level is
 * completed from there. Load turns ordinary completion off, so this chain has to run to its end.
 * The skeleton made at load is kept in climber_ for the later steps.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/Voices.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/machinery/Rigs.h"
#include "engine/skeleton/SkeletonNode.h"

namespace dranbe::model {

using namespace engine;

// A bat bars the way over the gorge, until a sausage weighs it down.
class MountaineerLevel : public Level {
    void handleLevelLoaded() override {
        setBgColor(0xCFECF3);
        setHintColor(0xDDDDDD);
        setAllowCompleteLevel(false);
        setForceSpikeFeedback(true);
        makeSteadyProp(solid("bat"), {.impulse = {10, 15}, .damping = {}});
        climber_ = showAsSkeleton(solid("mountaineerStatic"), "levels/levelMountaineer/mountaineer", "torso");
        climber_->setMix("standTightRope", "walkTightRope", 0.25f);
        climber_->setAnimation("standTightRope", true);
    }

    void handleIntroHidden() override {
        createSpeechBubbleImageOverSkeleton("scaredIcon", "mountaineerStatic");
        playBabblingSpeechSound();
    }

    void handleSausageAttachedToSpike() override {
        Obstacle* bat = solid("bat");
        bat->body->SetFixedRotation(false);
        bat->body->SetGravityScale(1);
        // Ends the work done on the bat at each step, which would go on against its fall.
        b2::steps()->removePreSolveListener(bat);
        if (const Sausage* sausage = pin->getReleasedSausage()) {
            // With an empty list the sausage collides with nothing, so it cannot catch on the
            // scenery on its way down.
            for (b2Body* body : sausage->getBodies()) b2::FILTER.setContactOnlyWith(body, {});
        }
        climber_->setAnimation("walkTightRope", true);
        // The goal is the bat's x at this moment, so it does not matter where the bat drifts as it
        // falls.
        walkTo(climber_, nodeOf(bat)->getPositionX(), 4, [this] { celebrate(); });
    }

    void celebrate() {
        climber_->setAnimation("celebrate", true);
        createSpeechBubbleImageOverSkeleton("happyIcon", "mountaineerStatic");
        playLaughingSpeechSound();
        runLater(2, [this] { completeLevel(true); });
    }

    RefPtr<SkeletonNode> climber_;
};

const LevelEntry<MountaineerLevel> MOUNTAINEER("levelMountaineer");

}  // namespace dranbe::model
