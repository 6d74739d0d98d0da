#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Movers.h"

namespace dranbe::model {

// An apple sits under the wrong tree.
class AppleLevel : public Level {
    void handleLevelLoaded() override {
        setForceSpikeFeedback(true);
        levelHelper.makeDynamic(solid("apple"), 1, 100);
        dropCopies(solid("orange"), parser, 0.25f);
    }
};

const LevelEntry<AppleLevel> APPLE("levelApple");

}  // namespace dranbe::model
