#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"

namespace dranbe::model {

// A punching bag that has taken one too many hangs on its chain.
class GymBagLevel : public Level {
    void handleLevelLoaded() override {
        Obstacle* bag = solid("bag");
        meetOnlySausages(bag);
        levelHelper.makeDynamicBox(bag, b2Vec2_zero, 0.05f);
        bag->body->SetGravityScale(1);
        hangOnChain(bag, obstacle("hook"), obstacle("chainPiece")->getImagePath(),
                    {.segmentLength = 0.75f,
                     .targetAnchor = {0.5f, 1},
                     .otherAnchor = {0.5f, 0},
                     .density = 2,
                     .range = b2_pi / 3});
    }
};

const LevelEntry<GymBagLevel> GYM_BAG("levelGymBag");

}  // namespace dranbe::model
