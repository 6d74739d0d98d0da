/*
 * Gives each puff an endless action of its own: wait, fade in while drifting up, fade out and jump
 * back. The wait is drawn once, when the action is built, so each puff repeats at its own steady
 * pace.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "engine/base/Random.h"
#include "muvex/utils/render/ActionUtils.h"

namespace dranbe::model {

using namespace engine;
using namespace muvex;

// Steam rises from the glass in three puffs.
class LatteLevel : public Level {
    void handleLevelLoaded() override {
        setBgColor(0xCFECF2);
        setForceSpikeFeedback(true);
        for (const char* name : {"smoke1", "smoke2", "smoke3"}) {
            Node* puff = nodeOf(obstacle(name));
            puff->setOpacity(0);
            auto* action = actionhelper::newaction()->forever()->sequence()->delay(uniformFloat(0.5f, 2));
            action->spawn()->fadein(0.25f)->moveby(1, Vec2(0, 10))->end();
            // The position is read now, before the puff has moved. Without this jump back, the
            // puff would climb by another 10 in every round.
            action->fadeout(0.25f)->moveto(0, puff->getPosition())->end()->end()->run(puff);
        }
    }
};

const LevelEntry<LatteLevel> LATTE("levelLatte");

}  // namespace dranbe::model
