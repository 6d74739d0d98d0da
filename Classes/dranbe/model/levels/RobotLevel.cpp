#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Movers.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::model {

using namespace muvex;

// A robot patrols its workshop from the first sausage on, until one jams its aerial.
class RobotLevel : public Level {
    void handleLevelLoaded() override {
        const float width = nodehelper::vs.width;
        putOnRail(solid("legs"), {-0.2f * width, 0.4f * width});
        balanceOn(solid("legs"), solid("robot"), 0.05f);
    }

    void handleFirstSausageDrop() override { pingPong(solid("legs")); }
    void handleLevelComplete() override { setDriven(solid("legs"), false); }
};

const LevelEntry<RobotLevel> ROBOT("levelRobot");

}  // namespace dranbe::model
