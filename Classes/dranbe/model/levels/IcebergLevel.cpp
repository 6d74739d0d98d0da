#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"

namespace dranbe::model {

// An iceberg in the red of the polar dusk.
class IcebergLevel : public Level {
    void handleLevelLoaded() override {
        setBgColor(0xF05773);
        setHintColor(0xDDDDDD);
    }
};

const LevelEntry<IcebergLevel> ICEBERG("levelIceberg");

}  // namespace dranbe::model
