#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/machinery/Rigs.h"
#include "dranbe/model/physics/Physics.h"

namespace dranbe::model {

// A pinwheel turns on its stick, and the stick is balanced on a fingertip.
class PinWheelLevel : public Level {
    void handleLevelLoaded() override {
        Obstacle *finger = solid("finger"), *wheel = solid("pinWheel"), *stick = solid("pinWheelStick");
        const float stickEnd = stick->body->GetPosition().y - b2::toMeters(stick->getSize().height / 2);
        finger->body->SetTransform({finger->body->GetPosition().x, stickEnd}, 0);
        b2::FILTER.setContactOnlyWith(finger->body, {});
        makeSteadyProp(finger);

        meetOnlySausages(wheel);
        levelHelper.makeDynamic(wheel, b2::toMeters(wheel->getSize().height / 2), 1);
        levelHelper.setNextJointOtherBody(stick);
        levelHelper.createRotatingJoint(wheel, 90, 5000, wheel->body->GetPosition(), -1);

        b2::FILTER.setContactOnlyWith(stick->body, {});
        hingeInHand(finger, stick, {0.5f, 0}, finger->getSize().height);
    }
};

const LevelEntry<PinWheelLevel> PIN_WHEEL("levelPinWheel");

}  // namespace dranbe::model
