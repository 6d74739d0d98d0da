#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/physics/Physics.h"
#include "engine/physics/Physics.h"

namespace dranbe::model {

// A piece of chalk stands on top of a blackboard until a sausage knocks it off.
class ChalkboardLevel : public Level {
    void handleLevelLoaded() override {
        setHintColor(0xDDDDDD);
        b2Body* chalk = solid("chalk")->body;
        engine::physics::setType(chalk, b2_dynamicBody);
        chalk->GetFixtureList()->SetDensity(0.1f);
        chalk->ResetMassData();
        chalk->SetGravityScale(1);
        b2::FILTER.setContactType(chalk, b2::BLUNT);
    }
};

const LevelEntry<ChalkboardLevel> CHALKBOARD("levelChalkboard");

}  // namespace dranbe::model
