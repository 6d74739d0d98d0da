/*
 * Puts the fish on a rail at load, and at the first sausage drop starts an endless action that
 * switches its drive on and off by the second. The action runs on the fish's own node, so
 * completing the level can end it by stopping that node's actions.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Movers.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/obstacles/Obstacle.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::model {

using namespace muvex;

// A fish darts to the right for a second, and glides for a second.
class FishLevel : public Level {
    void handleLevelLoaded() override {
        setBgColor(0x3C60AD);
        setHintColor(0xDDDDDD);
        setForceUseLongHand(true);
        Obstacle* fish = firstSolid();
        // Half the screen plus half the fish, so that the fish is just out of sight at either end:
        // a screen of 640 and a fish of 100 give 370.
        const float reach = (nodehelper::vs.width + fish->getSize().width) / 2;
        putOnRail(fish, {-reach, reach});
    }

    void handleFirstSausageDrop() override {
        wrapAround(fish(), 5);
        setDriven(fish(), false);
        const auto dart = [this] { setDriven(fish(), true); };
        const auto glide = [this] { setDriven(fish(), false); };
        auto* strokes = actionhelper::newaction()->forever()->sequence();
        strokes->func(dart)->delay(1)->func(glide)->delay(1)->end()->end()->run(nodeOf(fish()));
    }

    void handleLevelComplete() override {
        // Switching the drive off is not enough, as the next dart would switch it on again; the
        // action has to stop too.
        setDriven(fish(), false);
        nodeOf(fish())->stopAllActions();
    }

    Obstacle* fish() { return solid("fishFacingRight"); }
};

const LevelEntry<FishLevel> FISH("levelFish");

}  // namespace dranbe::model
