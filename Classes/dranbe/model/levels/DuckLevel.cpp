/*
 * Sends the duck round and round on a rail from the first drop until the level is won.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Movers.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/obstacles/Obstacle.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::model {

using namespace muvex;

// A duck paddles off to the left, and comes back from the right.
class DuckLevel : public Level {
    void handleLevelLoaded() override {
        Obstacle* duck = firstSolid();
        const float screen = nodehelper::vs.width, half = duck->getSize().width / 2;
        // Half the duck's width is added at both ends, so it is out of sight before it wraps. For
        // a screen of 1000 and a duck of 100, the rail runs from -650 to 550.
        putOnRail(duck, {-0.6f * screen - half, 0.5f * screen + half});
    }

    void handleFirstSausageDrop() override { wrapAround(solid("duck"), -2); }
    void handleLevelComplete() override {
        setDriven(solid("duck"), false);
        nodeOf(solid("duck"))->stopAllActions();
    }
};

const LevelEntry<DuckLevel> DUCK("levelDuck");

}  // namespace dranbe::model
