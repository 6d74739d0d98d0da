#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/obstacles/Obstacle.h"
#include "dranbe/model/physics/Physics.h"

namespace dranbe::model {

// A hanger swings on its hook when a sausage lands on it.
class HangerLevel : public Level {
    void handleLevelLoaded() override {
        setForceSpikeFeedback(true);
        Obstacle* hanger = solid("hanger");
        levelHelper.makeDynamic(hanger, 1, 1);
        hanger->body->SetGravityScale(1);
        const b2Vec2 hook = hanger->body->GetPosition() + b2Vec2(0, 0.4f * b2::toMeters(hanger->getSize().height));
        levelHelper.createRotatingJoint(hanger, 0, 0, hook, b2_pi / 2);
    }
};

const LevelEntry<HangerLevel> HANGER("levelHanger");

}  // namespace dranbe::model
