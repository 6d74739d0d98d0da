#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Rigs.h"

namespace dranbe::model {

// A hand picks a piece of sushi off the belt, and one chopstick is still free.
class SushiLevel : public Level {
    void handleLevelLoaded() override {
        holdStick(solid("hand"), solid("sticks"), {0.9f, 0.9f}, {.impulse = {30, 30}});
    }
};

const LevelEntry<SushiLevel> SUSHI("levelSushi");

}  // namespace dranbe::model
