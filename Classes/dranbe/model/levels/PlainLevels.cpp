#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"

namespace dranbe::model {

// Levels that are only a drawing.
const LevelEntry<Level> PLAIN_LEVELS[] = {
    LevelEntry<Level>("levelCactus"),
    LevelEntry<Level>("levelLollipop"),
    LevelEntry<Level>("levelOrigami"),
    LevelEntry<Level>("levelSantaHat"),
};

}  // namespace dranbe::model
