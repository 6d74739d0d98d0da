#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"

namespace dranbe::model {

// A castle in the morning light.
class CastleLevel : public Level {
    void handleLevelLoaded() override { setBgColor(0xFFF6D1); }
};

const LevelEntry<CastleLevel> CASTLE("levelCastle");

}  // namespace dranbe::model
