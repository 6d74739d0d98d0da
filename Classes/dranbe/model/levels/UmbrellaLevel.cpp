#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Rigs.h"

namespace dranbe::model {

// An umbrella floats in the rain, and bobs about once it is nudged.
class UmbrellaLevel : public Level {
    void handleLevelLoaded() override { letBob(firstSolid()); }
};

const LevelEntry<UmbrellaLevel> UMBRELLA("levelUmbrella");

}  // namespace dranbe::model
