#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Hinges.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/machinery/Rigs.h"

namespace dranbe::model {

// The hand of a stopwatch goes round in four seconds. When the sausage sticks, the watch rings.
class ClockLevel : public Level {
    void handleLevelLoaded() override { turnLikeAWheel(solid("secondArm"), 90); }

    void handleLevelComplete() override { tremble(nodeOf(obstacle("stopwatch")), 6, 0.1f, {-2, -2, 4, 4}); }
};

const LevelEntry<ClockLevel> CLOCK("levelClock");

}  // namespace dranbe::model
