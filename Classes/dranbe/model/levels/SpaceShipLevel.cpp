#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"

namespace dranbe::model {

// A rocket on its way through violet space.
class SpaceShipLevel : public Level {
    void handleLevelLoaded() override {
        setBgColor(0x662D91);
        setHintColor(0xDDDDDD);
    }
};

const LevelEntry<SpaceShipLevel> SPACE_SHIP("levelSpaceShip");

}  // namespace dranbe::model
