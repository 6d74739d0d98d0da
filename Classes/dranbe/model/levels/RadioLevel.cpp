/*
 * Hands the radio and its three notes to burstNotesOnTouch once, on loading. From then on touches
 * drive the notes, and the level needs no other handler.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/NoteBurst.h"

namespace dranbe::model {

// A knock makes the radio play.
class RadioLevel : public Level {
    void handleLevelLoaded() override {
        burstNotesOnTouch(solid("radio"), {obstacle("note1"), obstacle("note2"), obstacle("note3")},
                          {.drop = 0, .scatter = 25, .seenWaiting = true});
    }
};

const LevelEntry<RadioLevel> RADIO("levelRadio");

}  // namespace dranbe::model
