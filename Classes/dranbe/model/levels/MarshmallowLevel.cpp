#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Rigs.h"

namespace dranbe::model {

// Marshmallows roast over a campfire, and a sausage that joins them catches fire.
class MarshmallowLevel : public Level {
    void handleLevelLoaded() override { holdStick(solid("hand"), solid("stick"), {0.85f, 0.1f}); }

    void handleSausageSpawn() override {
        if (Sausage* sausage = pin->getSausage()) sausage->restSpeedThreshold = 1;
    }

    void handleLevelComplete() override { setReleasedSausageOnFire(); }
};

const LevelEntry<MarshmallowLevel> MARSHMALLOW("levelMarshmallow");

}  // namespace dranbe::model
