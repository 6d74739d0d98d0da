/*
 * Stacks three bodies: a steady finger holds the stick, and the stick carries the turning wheel.
 * Of these only the wheel meets sausages, while finger and stick let everything through.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Hinges.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/machinery/Rigs.h"
#include "dranbe/model/physics/Physics.h"

namespace dranbe::model {

// A pinwheel turns on its stick, and the stick is balanced on a fingertip.
class PinWheelLevel : public Level {
    void handleLevelLoaded() override {
        Obstacle *finger = solid("finger"), *wheel = solid("pinWheel"), *stick = solid("pinWheelStick");
        // The finger keeps its x but takes its height from the stick, so this must happen before
        // the two are hinged together.
        finger->body->SetTransform({finger->body->GetPosition().x, aboveMiddle(stick, -0.5f).y}, 0);
        meetNothing(finger);
        makeSteadyProp(finger);

        meetOnlySausages(wheel);
        levelHelper.makeDynamic(wheel, b2::toMeters(wheel->getSize().height / 2), 1);
        // Names the stick as the partner of the joint created next, so the two calls must stay
        // together.
        levelHelper.setNextJointOtherBody(stick);
        levelHelper.createRotatingJoint(wheel, 90, 5000, wheel->body->GetPosition(), -1);

        meetNothing(stick);
        hingeInHand(finger, stick, {0.5f, 0}, finger->getSize().height);
    }
};

const LevelEntry<PinWheelLevel> PIN_WHEEL("levelPinWheel");

}  // namespace dranbe::model
