#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Movers.h"

namespace dranbe::model {

// A bomb is shot up again and again, a little further turned each time.
class BombLevel : public Level {
    void handleLevelLoaded() override { makeTossable(solid("bomb"), 1); }
    void handleFirstSausageDrop() override {
        relaunch(solid("bomb"), {.gravityScale = 0.5f, .spread = 0.1f, .spin = 0.6f});
    }
};

const LevelEntry<BombLevel> BOMB("levelBomb");

}  // namespace dranbe::model
