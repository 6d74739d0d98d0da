#include "kavotrine/controller/DeveloperCalls.h"

#include "kavotrine/view/screens/HelpIntroLayer.h"
#include "wires/controller/DeveloperCalls.h"
#include "wires/model/GameplayModel.h"
#include "wires/model/Upward.h"

namespace kavotrine {

void offerDeveloperCalls() {
    wires::offerDeveloperCalls();
    wires::offerInPlaceOfTheMenu("intro", HelpIntroLayer::create);
    wires::offerCall("world", [](int wanted) {
        if (!wires::isLevelType(wanted)) return false;
        for (int type = 0; type < wires::LEVEL_TYPE_COUNT; ++type) {
            wires::model().getRecords().setLevelTypeAvailable(static_cast<wires::LevelType>(type), type == wanted);
        }
        return true;
    });
}

}  // namespace kavotrine
