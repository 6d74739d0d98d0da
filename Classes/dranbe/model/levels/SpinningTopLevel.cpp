/*
 * Balances the top on an unseen brick, and it is the brick that moves. It runs on a rail from the
 * first sausage until the level is complete, when its drive is cut.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Movers.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/obstacles/Obstacle.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::model {

using namespace muvex;

// A top wanders from side to side, and reels whenever it turns round.
class SpinningTopLevel : public Level {
    void handleLevelLoaded() override {
        Obstacle* brick = solid("brick");
        // With a screen width of 400 the rail reaches from -160 to 160.
        putOnRail(brick, {-0.4f * nodehelper::vs.width, 0.4f * nodehelper::vs.width});
        nodeOf(brick)->setVisible(false);
        balanceOn(brick, solid("toy"), 0.05f);
    }

    void handleFirstSausageDrop() override { pingPong(solid("brick")); }
    void handleLevelComplete() override { setDriven(solid("brick"), false); }
};

const LevelEntry<SpinningTopLevel> SPINNING_TOP("levelSpinningTop");

}  // namespace dranbe::model
