/*
 * Shows a bobbing face as a skeleton with a fixed queue of moods, and ties two tear emitters to
 * it. The emitters look at the playing animation in every frame, so the tears need no timing of
 * their own.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/machinery/Rigs.h"
#include "engine/scene/ParticleEmitter.h"
#include "engine/skeleton/SkeletonNode.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::model {

using namespace engine;
using namespace muvex;

// A baby with one proud curl. It blinks twice and cries twice, for fifteen rounds.
class BabyFaceLevel : public Level {
    void handleLevelLoaded() override {
        Obstacle* face = solid("face");
        letBob(face);
        SkeletonNode* baby = showAsSkeleton(face, "levels/levelBabyFace/babyFace");
        baby->setMix("blink", "cry", 0.25f);
        baby->setMix("cry", "blink", 0.25f);
        // Queues 15 times 4, so 60 animations, up front; nothing here adds more afterwards.
        for (int round = 0; round < 15; ++round) {
            for (const char* mood : {"blink", "blink", "cry", "cry"}) baby->queueAnimation(mood, false);
        }
        addTears(baby, {0.25f, 0.25f}, 1);
        addTears(baby, {-0.35f, 0.35f}, -1);
    }

    static void addTears(SkeletonNode* baby, const Vec2& place, float side) {
        Particle* tears = createParticles("particles/tears.plist");
        nodehelper::set(tears)->sx(side)->add(baby)->posrparent(place);
        // The rate is taken before a frame can set it to 0, so that crying can bring back the full
        // flow.
        everyFrame(tears, [baby, tears, rate = static_cast<int>(tears->getEmitter()->settings().rate)](float) {
            if (const auto* playing = baby->getPlaying()) tears->setEmissionRate(playing->name == "cry" ? rate : 0);
        });
    }
};

const LevelEntry<BabyFaceLevel> BABY_FACE("levelBabyFace");

}  // namespace dranbe::model
