#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/physics/Physics.h"

namespace dranbe::model {

// Up here a sausage weighs less than half.
class MoonLevel : public Level {
    void handleLevelLoaded() override {
        setBgColor(0x203440);
        setHintColor(0xDDDDDD);
    }

    void handleSausageSpawn() override { b2::world()->setGravity({0, -10}); }
};

const LevelEntry<MoonLevel> MOON("levelMoon");

}  // namespace dranbe::model
