#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Buoyancy.h"

namespace dranbe::model {

// A bottle with a letter in it bobs on the sea at night.
class BottleInWaterLevel : public Level {
    void handleLevelLoaded() override {
        setHintColor(0xDDDDDD);
        setBgColor(0x00496A);
        setAfloat(solid("bottle"), {solid("brick1"), solid("brick2")});
    }
};

const LevelEntry<BottleInWaterLevel> BOTTLE_IN_WATER("levelBottleInWater");

}  // namespace dranbe::model
