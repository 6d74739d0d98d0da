/*
 * Hangs a heavy mace on a chain from its hook at load, and gives it a single push at the first
 * sausage drop. From then on it swings by physics alone.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/level/LevelHelper.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/obstacles/Obstacle.h"

namespace dranbe::model {

// A mace hangs on its chain, and lashes out at the first sausage.
class MaceLevel : public Level {
    void handleLevelLoaded() override {
        Obstacle* mace = solid("mace");
        meetOnlySausages(mace);
        makeHeavy(mace, 1.5f, 0.1f);
        const LevelHelper::Rope chain{
            .segmentLength = 0.75f, .otherAnchor = {0.5f, 0}, .density = 2, .range = b2_pi / 3};
        hangOnChain(mace, obstacle("hook"), obstacle("chainPiece")->getImagePath(), chain);
    }

    // In Box2D a force lasts for one step, so this is a blow and not a steady pull: at 60 steps a
    // second it gives an impulse of about 6.7.
    void handleFirstSausageDrop() override { solid("mace")->body->ApplyForceToCenter({400, 0}, true); }
};

const LevelEntry<MaceLevel> MACE("levelMace");

}  // namespace dranbe::model
