#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Movers.h"
#include "dranbe/model/machinery/Rigs.h"

namespace dranbe::model {

// A pencil is about to write, and a little afraid of it. What falls onto the rubber jumps up to it.
class PencilLevel : public Level {
    void handleLevelLoaded() override {
        holdStick(solid("hand"), solid("pencil"), {0.85f, 0.1f});
        makeSpringy(solid("rubber"), 9);
    }
};

const LevelEntry<PencilLevel> PENCIL("levelPencil");

}  // namespace dranbe::model
