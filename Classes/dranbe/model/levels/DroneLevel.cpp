/*
 * Hangs the drone from an unseen lift by a springy joint and pushes the lift, not the drone, while
 * surfaceLifted holds. Half gravity brings both down again.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/physics/Physics.h"
#include "engine/physics/Physics.h"

namespace dranbe::model {

using namespace engine;

// The drone takes off for as long as the player holds the screen.
class DroneLevel : public Level {
    void handleLevelLoaded() override {
        setBgColor(0x31C5F4);
        setForceSpikeFeedback(true);
        Obstacle* drone = solid("drone");
        levelHelper.makeDynamic(drone, 1, 1);
        drone->body->SetGravityScale(0.5f);

        Obstacle* lift = solid("droneBrick");
        physics::setType(lift->body, b2_dynamicBody);
        lift->body->SetGravityScale(0.5f);
        // The lift can rise 130 points from its starting height and never sinks below it.
        levelHelper.createVerticalPrismaticJoint(lift, {lift->position.y, lift->position.y + 130}, 0);
        levelHelper.setNextJointOtherBody(lift);
        levelHelper.createBouncyJoint(drone, {0.5f, 0.5f}, 0.1f, b2_pi / 4);
        // Box2D clears forces after a step, so the push is renewed before each one.
        b2::steps()->addPreSolveListener(lift, [this, lift](float) {
            if (surfaceLifted && lift->body) lift->body->ApplyForceToCenter({0, 100}, true);
        });
    }
};

const LevelEntry<DroneLevel> DRONE("levelDrone");

}  // namespace dranbe::model
