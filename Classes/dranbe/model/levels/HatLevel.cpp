#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Movers.h"

namespace dranbe::model {

// A hat drops out of sight, and is thrown up again and again.
class HatLevel : public Level {
    void handleLevelLoaded() override { makeTossable(solid("hat"), 0.85f); }
    void handleFirstSausageDrop() override { relaunch(solid("hat")); }
};

const LevelEntry<HatLevel> HAT("levelHat");

}  // namespace dranbe::model
