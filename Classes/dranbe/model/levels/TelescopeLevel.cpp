#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"

namespace dranbe::model {

// A telescope under the evening sky.
class TelescopeLevel : public Level {
    void handleLevelLoaded() override {
        setBgColor(0x4B77BB);
        setHintColor(0xDDDDDD);
    }
};

const LevelEntry<TelescopeLevel> TELESCOPE("levelTelescope");

}  // namespace dranbe::model
