#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Hinges.h"
#include "dranbe/model/machinery/NoteBurst.h"

namespace dranbe::model {

// A knock makes the radio play. Beside it a record turns, and carries over to it what lands on top.
class RadioLevel : public Level {
    void handleLevelLoaded() override {
        turnLikeAWheel(solid("record"), 200);
        burstNotesOnTouch(solid("radio"), {obstacle("note1"), obstacle("note2"), obstacle("note3")},
                          {.drop = 0, .scatter = 25, .seenWaiting = true});
    }
};

const LevelEntry<RadioLevel> RADIO("levelRadio");

}  // namespace dranbe::model
