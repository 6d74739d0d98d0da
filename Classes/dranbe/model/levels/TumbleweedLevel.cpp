/*
 * Rides a tumbleweed across the screen on a brick that runs along a rail. Loading builds the pin
 * and the rail, the first drop starts the motor, and completion stops it. The spin is forced in
 * each step while the motor runs, so the motor's state governs rolling as well as travel.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Hinges.h"
#include "dranbe/model/machinery/Movers.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/obstacles/Obstacle.h"
#include "dranbe/model/physics/Physics.h"
#include "engine/physics/Physics.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::model {

using namespace engine;
using namespace muvex;

// A tumbleweed rolls through the dust, on an axle that nobody sees.
class TumbleweedLevel : public Level {
    void handleLevelLoaded() override {
        setBgColor(0xF9E6D7);
        setForceSpikeFeedback(true);
        setForceUseLongHand(true);
        showAsParticles(obstacle("dustPlaceholder"), "particles/desertDust.plist");

        Obstacle* brick = solid("brick");
        Obstacle* weed = solid("tumbleweed");
        physics::setType(weed->body, b2_dynamicBody);
        weed->body->SetGravityScale(1);
        meetOnlySausages(brick);
        meetOnlySausages(weed);
        pinTo(weed, brick);
        // The rail ends where the weed is out of sight: with a screen 320 wide and a weed of 80,
        // reach is 160 + 60 = 220, and the weed's near edge is 20 points outside.
        const float reach = 0.5f * nodehelper::vs.width + 0.75f * weed->getSize().width;
        putOnRail(brick, {-reach, reach});
    }

    void handleFirstSausageDrop() override {
        Obstacle* weed = solid("tumbleweed");
        // The weed goes along as the rider, or the jump to the other end would tear at its pin.
        wrapAround(solid("brick"), 2, weed);
        b2::steps()->addPreSolveListener(weed, [weed, rail = LevelHelper::getPrismaticJoint(solid("brick"))](float) {
            if (rail->IsMotorEnabled()) weed->body->SetAngularVelocity(-10);
        });
    }

    void handleLevelComplete() override {
        setDriven(solid("brick"), false);
        for (const char* name : {"brick", "tumbleweed"}) solid(name)->body->SetLinearDamping(10);
        solid("tumbleweed")->body->SetFixedRotation(true);
    }
};

const LevelEntry<TumbleweedLevel> TUMBLEWEED("levelTumbleweed");

}  // namespace dranbe::model
