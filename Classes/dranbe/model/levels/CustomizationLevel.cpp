#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"

namespace dranbe::model {

// Only the hand, for the player to choose its colour.
class CustomizationLevel : public Level {
    void handleLevelLoaded() override {
        setShowSausageSurface(false);
        setCreateTouchInputListener(false);
        setAutoSpawnFirstSausage(false);
        setAllowBoost(false);
    }
};

const LevelEntry<CustomizationLevel> CUSTOMIZATION("levelHandSelection");

}  // namespace dranbe::model
