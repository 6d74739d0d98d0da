#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Movers.h"

namespace dranbe::model {

// A fork has walled itself in with cubes of cheese.
class ForkLevel : public Level {
    void handleLevelLoaded() override {
        for (Obstacle* box : levelHelper.getObstacles("box")) makeLoose(box, 0.05f);
    }
};

const LevelEntry<ForkLevel> FORK("levelFork");

}  // namespace dranbe::model
