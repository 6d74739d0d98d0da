/*
 * Hangs a smoke emitter on the flames once at load, after which the particles run without further
 * code.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "engine/scene/ParticleEmitter.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/view/effects/Particle.h"

namespace dranbe::model {

using namespace engine;
using namespace muvex;

// Smoke rises from the flames of the grill.
class BbqLevel : public Level {
    void handleLevelLoaded() override {
        Node* flames = nodeOf(obstacle("ostrza"));
        Particle* smoke = createParticles("particles/darkcloud.plist");
        smoke->getEmitter()->settings().area = {nodehelper::width(flames) / 2, 0};
        smoke->getEmitter()->settings().life.middle = 0.6f;
        // The parent's scale passes down to the smoke, so the inverse cancels it: flames at 0.5
        // give 2, and 0.5 * 2 is 1.
        nodehelper::set(smoke)->zorder(-1)->add(flames)->posrparent({0.5f, 0})->scale(1 / flames->getScale());
    }
};

const LevelEntry<BbqLevel> BBQ("levelBbq");

}  // namespace dranbe::model
