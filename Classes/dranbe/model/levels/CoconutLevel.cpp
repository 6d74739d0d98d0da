#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Buoyancy.h"

namespace dranbe::model {

// A coconut on holiday drifts about the lagoon.
class CoconutLevel : public Level {
    void handleLevelLoaded() override {
        setShowHint(false);
        setAfloat(solid("coconut"), {solid("brick1"), solid("brick2")});
    }
};

const LevelEntry<CoconutLevel> COCONUT("levelCoconut");

}  // namespace dranbe::model
