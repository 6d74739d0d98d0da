/*
 * Shows the king as a skeleton that idles, speaks up at the first sausage, and trembles in tears
 * when the level is complete. The tears exist from loading on, as hidden children of the skeleton,
 * so completion needs only to find them by name and show them.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/Voices.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "engine/skeleton/SkeletonNode.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/view/effects/Particle.h"

namespace dranbe::model {

using namespace engine;
using namespace muvex;

// The king fears for his crown, and weeps when it has happened.
class ScaredKingLevel : public Level {
    void handleLevelLoaded() override {
        setBgColor(0xCFECF2);
        setHintColor(0xDDDDDD);
        setForceSpikeFeedback(true);
        king_ = showAsSkeleton(solid("kingStatic"), "levels/levelScaredKing/king", "torso");
        king_->setMix("idle", "trembling", 0.25f);
        king_->setAnimation("idle", true);
        // The side is both the horizontal scale and the sign of the offset: 1 puts the tears at
        // 0.25, and -1 mirrors them and puts them at -0.25.
        for (const auto& [name, side] : {std::pair("rightTears", 1.0f), {"leftTears", -1.0f}}) {
            Particle* tears = createParticles("particles/tears.plist");
            nodehelper::set(tears)->name(name)->visible(false)->sx(side)->add(king_)->posrparent({0.25f * side, 0.25f});
        }
    }

    void handleFirstSausageDrop() override {
        createSpeechBubbleImageOverSkeleton("koIcon", "kingStatic");
        playOhSpeechSound();
    }

    void handleLevelComplete() override {
        playOhSpeechSound();
        king_->setAnimation("trembling", true);
        // These names must match the ones given on loading.
        for (const char* name : {"rightTears", "leftTears"}) king_->getChildByName(name)->setVisible(true);
    }

    RefPtr<SkeletonNode> king_;
};

const LevelEntry<ScaredKingLevel> SCARED_KING("levelScaredKing");

}  // namespace dranbe::model
