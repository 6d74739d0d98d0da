#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Movers.h"
#include "dranbe/model/physics/Physics.h"
#include "engine/physics/Physics.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::model {

using namespace muvex;

// A robot patrols its workshop from the first sausage on, until one jams its aerial.
class RobotLevel : public Level {
    void handleLevelLoaded() override {
        setLiftWinnerIntoPicture(true);
        const float width = nodehelper::vs.width;
        putOnRail(solid("legs"), {-0.2f * width, 0.4f * width});
        balanceOn(solid("legs"), solid("robot"), 0.05f);
    }

    void handleLevelUiCreated() override { letHintFollow(solid("robot")); }
    void handleFirstSausageDrop() override { pingPong(solid("legs")); }

    // He takes his legs along.
    void handleLevelComplete() override {
        b2::steps()->removePreSolveListener(solid("legs"));
        if (b2Joint* rail = LevelHelper::getPrismaticJoint(solid("legs"))) engine::physics::destroyJoint(rail);
    }
};

const LevelEntry<RobotLevel> ROBOT("levelRobot");

}  // namespace dranbe::model
