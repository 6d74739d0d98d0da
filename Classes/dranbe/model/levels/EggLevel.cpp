/*
 * Lets a hand-held pan wobble and pulls the egg after it with a soft joint, so the egg lags behind
 * instead of being fixed to the pan.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/machinery/Rigs.h"
#include "dranbe/model/physics/Physics.h"
#include "engine/physics/Physics.h"

namespace dranbe::model {

// A cook waves a pan about, and the fried eggs slither after it.
class EggLevel : public Level {
    void handleLevelLoaded() override {
        setForceSpikeFeedback(true);
        Obstacle *pan = solid("pan"), *egg = solid("egg");
        holdStick(solid("hand"), pan, {0.5f, 0.05f}, {.area = {5, 5}, .impulse = {30, 30}});

        engine::physics::setType(egg->body, b2_dynamicBody);
        meetNothing(egg);
        levelHelper.setNextJointOtherBody(pan);
        levelHelper.createMouseJointFromCenter(egg, 2);
        // The distance at load is the egg's place in the pan. Before each step the joint's target
        // moves to the pan's position plus this offset, provided the joint still exists.
        const b2Vec2 offset = egg->body->GetPosition() - pan->body->GetPosition();
        b2::steps()->addPreSolveListener(egg, [=](float) {
            if (b2MouseJoint* pull = LevelHelper::getMouseJoint(egg))
                pull->SetTarget(pan->body->GetPosition() + offset);
        });
    }
};

const LevelEntry<EggLevel> EGG("levelEgg");

}  // namespace dranbe::model
