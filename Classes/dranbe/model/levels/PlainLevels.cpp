#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"

namespace dranbe::model {

// Levels that are only a drawing.
const LevelEntry<Level> PLAIN_LEVELS[] = {
    LevelEntry<Level>("levelBench"),        LevelEntry<Level>("levelCactus"),
    LevelEntry<Level>("levelCarrot"),       LevelEntry<Level>("levelGlassHouse"),
    LevelEntry<Level>("levelJuiceMug"),     LevelEntry<Level>("levelKetchup"),
    LevelEntry<Level>("levelLollipop"),     LevelEntry<Level>("levelMartiniOlive"),
    LevelEntry<Level>("levelMedievalHome"), LevelEntry<Level>("levelMuscleCar"),
    LevelEntry<Level>("levelOrigami"),      LevelEntry<Level>("levelPineapple"),
    LevelEntry<Level>("levelPyramid"),      LevelEntry<Level>("levelSandbox"),
    LevelEntry<Level>("levelSantaHat"),     LevelEntry<Level>("levelSkewer"),
    LevelEntry<Level>("levelSpikyHome"),    LevelEntry<Level>("levelTipi"),
    LevelEntry<Level>("levelYogaPose"),
};

}  // namespace dranbe::model
