#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/physics/Physics.h"

namespace dranbe::model {

// A piece of chalk stands on top of a blackboard until a sausage knocks it off.
class ChalkboardLevel : public Level {
    void handleLevelLoaded() override {
        setHintColor(0xDDDDDD);
        Obstacle* chalk =
            orStandIn(levelHelper.getObstacleWithBody("chalk", true), "solid obstacle has a picture of chalk");
        weighOutline(chalk, 0.1f);
        chalk->body->SetGravityScale(1);
        b2::FILTER.setContactType(chalk->body, b2::BLUNT);
    }
};

const LevelEntry<ChalkboardLevel> CHALKBOARD("levelChalkboard");

}  // namespace dranbe::model
