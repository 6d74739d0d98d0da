#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "engine/physics/Physics.h"
#include "muvex/utils/render/nodehelper.h"

namespace dranbe::model {

// An umbrella floats in the rain, and bobs about once it is nudged.
class UmbrellaLevel : public Level {
    void handleLevelLoaded() override {
        Obstacle* umbrella = solid("umbrella");
        engine::physics::setType(umbrella->body, b2_dynamicBody);
        levelHelper.createDistanceJointFromCenter(umbrella, 0.1f * muvex::nodehelper::vs.width, 1);
    }
};

const LevelEntry<UmbrellaLevel> UMBRELLA("levelUmbrella");

}  // namespace dranbe::model
