#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Movers.h"
#include "dranbe/model/obstacles/Obstacle.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::model {

using namespace muvex;

// A float lies in the pool, and drifts off when a sausage bumps it.
class PoolFloatLevel : public Level {
    void handleLevelLoaded() override {
        Obstacle* toy = firstSolid();
        const float edge = nodehelper::vs.width / 2;
        putOnRail(toy, {-edge, edge - toy->getSize().width / 2});
    }
};

const LevelEntry<PoolFloatLevel> POOL_FLOAT("levelPoolFloat");

}  // namespace dranbe::model
