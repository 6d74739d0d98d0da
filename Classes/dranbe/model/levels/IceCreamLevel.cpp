#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Rigs.h"

namespace dranbe::model {

// Somebody holds out an ice cream, not quite steadily.
class IceCreamLevel : public Level {
    void handleLevelLoaded() override { holdStick(solid("hand"), solid("iceCream"), {0.85f, 0.1f}); }
};

const LevelEntry<IceCreamLevel> ICE_CREAM("levelIceCream");

}  // namespace dranbe::model
