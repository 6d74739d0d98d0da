#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/level/LevelHelper.h"
#include "dranbe/model/machinery/Hinges.h"
#include "dranbe/model/obstacles/Obstacle.h"

namespace dranbe::model {

// The tools of a grill hang on their rail, and swing when the sausage hits them.
class GrillUtencilesLevel : public Level {
    void handleLevelLoaded() override {
        for (const char* name : {"fork1", "fork2"}) {
            for (Obstacle* tool : levelHelper.getObstacles(name)) {
                if (!tool->body) continue;
                levelHelper.makeDynamicBox(tool, b2Vec2_zero, 1);
                hangUp(tool, 0.5f, b2_pi / 3);
                tool->body->SetGravityScale(1);
            }
        }
    }
};

const LevelEntry<GrillUtencilesLevel> GRILL_UTENCILS("levelGrillUtencils");

}  // namespace dranbe::model
