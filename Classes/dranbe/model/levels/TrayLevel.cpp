/*
 * Pins a tray and its lid to a steady hand by locked hinges, so that the three move together. When
 * the sausage is pinched the lid's hinge is destroyed, which frees the lid and leaves the tray in
 * the hand.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Hinges.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/machinery/Rigs.h"
#include "dranbe/model/physics/Physics.h"
#include "engine/physics/Physics.h"

namespace dranbe::model {

using namespace engine;

// A waiter brings a covered dish. Whoever takes the sausage takes the lid with it.
class TrayLevel : public Level {
    void handleLevelLoaded() override {
        setClearSpikeJointsBeforeTakingSausage(false);
        meetNothing(solid("hand"));
        makeSteadyProp(solid("hand"));
        carry(solid("tray"), 1);
        carry(solid("trayLid"), 0.1f);
    }

    void handleSausagePinched() override {
        if (b2Joint* hold = levelHelper.getRotatingJoint(solid("trayLid"))) physics::destroyJoint(hold);
    }

    void carry(Obstacle* dish, float density) {
        Obstacle* hand = solid("hand");
        meetOnlySausages(dish);
        // Both dishes weigh as a disc half as wide as the hand is high, so the lid at density 0.1
        // has a tenth of the tray's mass at 1.
        levelHelper.makeDynamic(dish, b2::toMeters(hand->getSize().height / 2), density);
        pinTo(dish, hand, 0);
    }
};

const LevelEntry<TrayLevel> TRAY("levelTray");

}  // namespace dranbe::model
