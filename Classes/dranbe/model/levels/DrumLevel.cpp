/*
 * Drives two drumsticks through moving hands, and has touches on the drum send up notes. The hands
 * are bodies on vertical rails, and the sticks swing from them on springy hinges.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/NoteBurst.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/physics/Physics.h"
#include "engine/physics/Physics.h"

namespace dranbe::model {

using namespace engine;

// A drum beats its own head, and every beat sends up a note.
class DrumLevel : public Level {
    void handleLevelLoaded() override {
        beat(solid("leftStickCircle"), solid("leftStick"), {1, 2});
        beat(solid("rightStickCircle"), solid("rightStick"), {0.5f, 2});
        burstNotesOnTouch(solid("drum"), {obstacle("note1"), obstacle("note2"), obstacle("note3")},
                          {.longestWait = 3, .flight = 1, .fade = 0.25f});
    }

    // Hand and stick form one chain. The hand slides between its start and 40 points below, kept
    // going by impulses from the given range; the stick follows with up to 15 degrees of play. The
    // other body must be set right before the stick's joint, or it wouldn't hang from the hand.
    void beat(Obstacle* hand, Obstacle* stick, LevelHelper::Range impulse) {
        constexpr float STROKE = 40;  // points
        physics::setType(hand->body, b2_dynamicBody);
        meetNothing(hand);
        hand->body->SetFixedRotation(true);
        hand->body->SetLinearDamping(2);
        levelHelper.createVerticalPrismaticJoint(hand, {hand->position.y - STROKE, hand->position.y}, 0);
        levelHelper.createBalanceJoint(hand, {0, b2::toMeters(STROKE)}, impulse);

        levelHelper.makeDynamic(stick, 0.5f, 2);
        levelHelper.setNextJointOtherBody(hand);
        levelHelper.createBouncyJoint(stick, {0, 1}, 1, b2_pi / 12);
    }
};

const LevelEntry<DrumLevel> DRUM("levelDrum");

}  // namespace dranbe::model
