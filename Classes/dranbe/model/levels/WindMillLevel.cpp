#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Hinges.h"

namespace dranbe::model {

// The sails of a windmill turn, each with a spike at its end.
class WindMillLevel : public Level {
    void handleLevelLoaded() override { turnLikeAWheel(firstSolid(), 135); }
};

const LevelEntry<WindMillLevel> WIND_MILL("levelWindMill");

}  // namespace dranbe::model
