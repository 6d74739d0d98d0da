#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Rigs.h"

namespace dranbe::model {

// A ham rocks on its dish.
class HamLevel : public Level {
    void handleLevelLoaded() override {
        setForceSpikeFeedback(true);
        makeWobbler(solid("ham"), {.density = 4});
    }
};

const LevelEntry<HamLevel> HAM("levelHam");

}  // namespace dranbe::model
