/*
 * Hangs an anchor on a chain below a ship that random pushes keep moving near its start. The
 * machinery is built when the level loads, while the world's gravity is set when a sausage spawns.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/physics/Physics.h"

namespace dranbe::model {

// A tug drifts about with its anchor down. Under water the sausage sinks slowly.
class AnchorLevel : public Level {
    void handleLevelLoaded() override {
        setShowHint(false);
        setBgColor(0x38ADE3);
        Obstacle *anchor = solid("anchor"), *ship = solid("ship");
        meetOnlySausages(anchor);
        levelHelper.makeDynamicBox(anchor, b2Vec2_zero, 0.02f);
        anchor->body->SetGravityScale(1);
        meetOnlySausages(ship);
        levelHelper.makeDynamic(ship, 1, 100);
        levelHelper.createBalanceJoint(ship, {5, 1}, {30, 50});
        // The chain joins the middle of the anchor's upper edge to the middle of the ship's lower
        // edge, and its hinges have a range of 60 degrees.
        hangOnChain(anchor, ship, obstacle("chainPiece")->getImagePath(),
                    {.segmentLength = 0.3f,
                     .targetAnchor = {0.5f, 1},
                     .otherAnchor = {0.5f, 0},
                     .density = 0.25f,
                     .range = b2_pi / 3});
    }

    void handleSausageSpawn() override { b2::world()->setGravity({0, -8.5f}); }
};

const LevelEntry<AnchorLevel> ANCHOR("levelAnchor");

}  // namespace dranbe::model
