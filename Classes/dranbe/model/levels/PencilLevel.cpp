#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Rigs.h"

namespace dranbe::model {

// A pencil is about to write, and a little afraid of it.
class PencilLevel : public Level {
    void handleLevelLoaded() override { holdStick(solid("hand"), solid("pencil"), {0.85f, 0.1f}); }
};

const LevelEntry<PencilLevel> PENCIL("levelPencil");

}  // namespace dranbe::model
