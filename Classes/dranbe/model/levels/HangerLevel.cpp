#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Hinges.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/obstacles/Obstacle.h"

namespace dranbe::model {

// A hanger swings on its hook when a sausage lands on it.
class HangerLevel : public Level {
    void handleLevelLoaded() override {
        setForceSpikeFeedback(true);
        Obstacle* hanger = firstSolid();
        makeHeavy(hanger, 1, 1);
        hangUp(hanger, 0.4f, b2_pi / 2);
    }
};

const LevelEntry<HangerLevel> HANGER("levelHanger");

}  // namespace dranbe::model
