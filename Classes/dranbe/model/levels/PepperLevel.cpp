#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Movers.h"

namespace dranbe::model {

// A pepper is tossed up from the pan, and is so hot that the sausage catches fire.
class PepperLevel : public Level {
    void handleLevelLoaded() override { makeTossable(solid("pepper"), 0.85f); }
    void handleFirstSausageDrop() override { relaunch(solid("pepper")); }

    void handleLevelComplete() override { setReleasedSausageOnFire(); }
};

const LevelEntry<PepperLevel> PEPPER("levelPepper");

}  // namespace dranbe::model
