#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Movers.h"

namespace dranbe::model {

// Bill after bill drops into the piggy bank.
class PiggyBankLevel : public Level {
    void handleLevelLoaded() override { dropCopies(solid("bill"), parser, 0.01f, true); }
};

const LevelEntry<PiggyBankLevel> PIGGY_BANK("levelPiggyBank");

}  // namespace dranbe::model
