#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/obstacles/Obstacle.h"
#include "dranbe/model/physics/Physics.h"

namespace dranbe::model {

// The hook of a crane dangles from the jib.
class CraneLevel : public Level {
    void handleLevelLoaded() override {
        setHintColor(defaultDarkHintColor);
        Obstacle* hook = solid("hook");
        meetOnlySausages(hook);
        levelHelper.makeDynamic(hook, 2, 0.1f);
        hook->body->SetGravityScale(1);
        const b2Vec2 top = hook->body->GetPosition() + b2Vec2(0, b2::toMeters(hook->getSize().height / 2));
        levelHelper.createRotatingJoint(hook, 0, 5000, top, b2_pi / 3);
    }
};

const LevelEntry<CraneLevel> CRANE("levelCrane");

}  // namespace dranbe::model
