#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Movers.h"

namespace dranbe::model {

// A hat sinks into the brew, and is thrown up again and again.
class HatLevel : public Level {
    void handleLevelLoaded() override { makeTossable(solid("hat"), 0.85f); }
    void handleLevelUiCreated() override { letHintFollow(solid("hat")); }
    void handleFirstSausageDrop() override { relaunch(solid("hat"), {.fall = {0.2f, -2.85f}}); }
};

const LevelEntry<HatLevel> HAT("levelHat");

}  // namespace dranbe::model
