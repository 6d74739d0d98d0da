#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Lights.h"
#include "dranbe/model/machinery/Props.h"

namespace dranbe::model {

// A bulb sleeps until the sausage closes its circuit.
class LightBulbLevel : public Level {
    void handleLevelLoaded() override {
        setBoostButtonOffset({-40, 40});
        nodeOf(obstacle("light"))->setVisible(false);
    }

    void handleLevelComplete() override { flickerOn("light"); }
};

const LevelEntry<LightBulbLevel> LIGHT_BULB("levelLightBulb");

}  // namespace dranbe::model
