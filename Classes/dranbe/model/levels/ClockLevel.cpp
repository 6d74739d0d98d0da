#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/obstacles/Obstacle.h"
#include "dranbe/model/physics/Physics.h"
#include "engine/base/Random.h"
#include "muvex/utils/render/ActionUtils.h"

namespace dranbe::model {

using namespace engine;
using namespace muvex;

// The hand of a stopwatch goes round in four seconds. When the sausage sticks, the watch rings.
class ClockLevel : public Level {
    void handleLevelLoaded() override {
        Obstacle* arm = solid("secondArm");
        b2::FILTER.setContactType(arm->body, b2::SPIKY);
        meetOnlySausages(arm);
        levelHelper.makeDynamic(arm, 1, 100);
        levelHelper.createRotatingJoint(arm, 90, 5000, b2Vec2_zero, -1);
    }

    void handleLevelComplete() override {
        Node* watch = nodeOf(obstacle("stopwatch"));
        auto* shake = actionhelper::newaction()->forever()->sequence();
        for (int i = 0; i < 6; ++i)
            shake->moveto(0.1f, watch->getPosition() + Vec2{uniformFloat(-2, 2), uniformFloat(-2, 2)});
        shake->end()->end()->run(watch);
    }
};

const LevelEntry<ClockLevel> CLOCK("levelClock");

}  // namespace dranbe::model
