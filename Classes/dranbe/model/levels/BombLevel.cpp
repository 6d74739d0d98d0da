#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Movers.h"

namespace dranbe::model {

// A bomb is shot up again and again, and leans over on its way.
class BombLevel : public Level {
    void handleLevelLoaded() override { makeTossable(solid("bomb"), 1); }
    void handleLevelUiCreated() override { letHintFollow(solid("bomb")); }
    void handleFirstSausageDrop() override { relaunch(solid("bomb"), {.fall = {0.1f, -3.6f}, .lean = 0.5f}); }
};

const LevelEntry<BombLevel> BOMB("levelBomb");

}  // namespace dranbe::model
