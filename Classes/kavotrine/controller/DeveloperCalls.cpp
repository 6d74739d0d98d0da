/*
 * Adds this game's script calls to those shared by the games on wires.
 */
#include "kavotrine/controller/DeveloperCalls.h"

#include "engine/app/DeveloperFunctions.h"
#include "kavotrine/view/screens/HelpIntroLayer.h"
#include "wires/controller/DeveloperCalls.h"
#include "wires/model/GameplayModel.h"
#include "wires/model/Running.h"

namespace kavotrine {

void offerDeveloperCalls() {
    wires::offerDeveloperCalls();
    wires::offerInPlaceOfTheMenu("intro", HelpIntroLayer::create);
    // Leaves just the wanted world available, so the next draw in resetStream can yield no other:
    // after "world 1", worlds 0 and 2 are closed. The change goes into the running model's
    // records.
    engine::DeveloperFunctions::addWithNumber("world", 0, wires::LEVEL_TYPE_COUNT - 1, [](int wanted) {
        for (int type = 0; type < wires::LEVEL_TYPE_COUNT; ++type) {
            wires::running::model().getRecords().setLevelTypeAvailable(static_cast<wires::LevelType>(type),
                                                                       type == wanted);
        }
    });
}

}  // namespace kavotrine
