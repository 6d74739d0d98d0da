#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Hinges.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/obstacles/Obstacle.h"

namespace dranbe::model {

// The hook of a crane dangles from the jib.
class CraneLevel : public Level {
    void handleLevelLoaded() override {
        Obstacle* hook = firstSolid();
        meetOnlySausages(hook);
        makeHeavy(hook, 2, 0.1f);
        hangUp(hook, 0.5f, b2_pi / 3);
    }
};

const LevelEntry<CraneLevel> CRANE("levelCrane");

}  // namespace dranbe::model
