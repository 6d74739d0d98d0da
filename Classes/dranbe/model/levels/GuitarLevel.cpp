#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/NoteBurst.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/physics/Physics.h"

namespace dranbe::model {

// A guitar sways on the stage, and sings when it is struck.
class GuitarLevel : public Level {
    void handleLevelLoaded() override {
        setForceSpikeFeedback(true);
        Obstacle* guitar = solid("guitar");
        makeHeavy(guitar, b2::toMeters(guitar->getSize().height), 0.01f);
        levelHelper.createBouncyJoint(guitar, {0.5f, 0}, 1, 2 * b2_pi);
        burstNotesOnTouch(guitar, {obstacle("note1"), obstacle("note2"), obstacle("note3")});
    }
};

const LevelEntry<GuitarLevel> GUITAR("levelGuitar");

}  // namespace dranbe::model
