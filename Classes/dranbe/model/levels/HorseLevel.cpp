#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Rigs.h"

namespace dranbe::model {

// A playground horse on a spring would like to be a unicorn.
class HorseLevel : public Level {
    void handleLevelLoaded() override {
        makeWobbler(solid("horse"), {.diameter = 0.75f, .density = 0.05f, .spring = 2});
    }
};

const LevelEntry<HorseLevel> HORSE("levelHorse");

}  // namespace dranbe::model
