/*
 * Builds a chain of three bodies: the phone flies about, the plug is pinned to the phone, and the
 * charger hangs from the plug on a cord. Phone and plug touch nothing, so a sausage can disturb
 * the chain only from the charger's end.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Hinges.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/machinery/Rigs.h"
#include "engine/physics/Physics.h"

namespace dranbe::model {

using namespace engine;

// A phone flies about, and its charger dangles below it.
class PhoneLevel : public Level {
    void handleLevelLoaded() override {
        setShowHint(false);
        setForceSpikeFeedback(true);
        Obstacle* phone = solid("phone");
        meetNothing(phone);
        makeSteadyProp(phone, {.area = {3, 3}, .impulse = {50, 100}});

        Obstacle* plug = solid("phonePlug");
        meetNothing(plug);
        // A joint can pull only a dynamic body, so the plug needs this type to follow the phone.
        physics::setType(plug->body, b2_dynamicBody);
        pinTo(plug, phone);

        Obstacle* charger = solid("socket");
        meetOnlySausages(charger);
        makeHeavy(charger, 0.25f, 1);
        // The charger stays upright however the cord swings.
        charger->body->SetFixedRotation(true);
        const LevelHelper::Rope cable{.segmentLength = 0.5f,
                                      .targetAnchor = {0.5f, 1},
                                      .otherAnchor = {0.5f, 0},
                                      .density = 2,
                                      .range = b2_pi / 3};
        hangOnCord(charger, plug, 0xA7A9AC, cable);
    }
};

const LevelEntry<PhoneLevel> PHONE("levelPhone");

}  // namespace dranbe::model
