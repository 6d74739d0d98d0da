#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Lights.h"
#include "dranbe/model/machinery/Props.h"

namespace dranbe::model {

// A street lamp has overslept, and the sausage switches it on.
class LampPostLevel : public Level {
    void handleLevelLoaded() override {
        setKeepHintShown(true);
        setBgColor(0x2068B3);
        setHintColor(0xDDDDDD);
        setForceSpikeFeedback(true);
        nodeOf(obstacle("bulbLight"))->setVisible(false);
    }

    void handleLevelComplete() override { flickerOn("bulbLight"); }
};

const LevelEntry<LampPostLevel> LAMP_POST("levelLampPost");

}  // namespace dranbe::model
