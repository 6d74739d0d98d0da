/*
 * Registers the calls by which scripts drive the game, after those common to all games on wires.
 * The handlers that need the controller or the model look them up when they run, not when they are
 * registered, so a session must be running by the time of the call.
 */
#include "lumotrine/controller/DeveloperCalls.h"

#include "engine/app/DeveloperFunctions.h"
#include "lumotrine/KVTGameplaySession.h"
#include "lumotrine/model/Running.h"
#include "lumotrine/view/screens/MenuGameplayLayer.h"
#include "wires/controller/DeveloperCalls.h"
#include "wires/model/Display.h"
#include "wires/model/Running.h"

namespace lumotrine {

namespace {

KVTGameplayController& controller() { return *KVTGameplaySession::getInstance()->getController(); }

}  // namespace

void offerDeveloperCalls() {
    using Calls = engine::DeveloperFunctions;
    wires::offerDeveloperCalls();
    wires::offerInPlaceOfTheMenu("options", MenuGameplayLayer::createWithOptions);
    Calls::add("challenges", [] { running::model().createChallengeManager("/v1/lumotrines"); });
    Calls::add("sign", [] { wires::display().showBanner("sign-challenge", 0, ""); });
    Calls::add("complete", [] { controller().showLevelComplete(); });
    Calls::add("new-skin", [] { controller().showNewSkinUnlocked(); });
    Calls::addWithNumber("world", 0, wires::LEVEL_TYPE_COUNT - 1,
                         [](int type) { running::model().setLevelType(static_cast<wires::LevelType>(type)); });
    // Scripts count levels from 1 and the controller from 0, so "level 1" sets index 0, with no
    // level won yet.
    Calls::addWithNumber("level", 1, wires::HIGHEST_SCORE, [](int level) { controller().setLevelIndex(level - 1); });
    Calls::addWithNumber("heat", 0, 2, [](int scale) {
        running::model().getPlayer()->setSkinEffect(static_cast<PlayerSkin::EffectScale>(scale));
    });
}

}  // namespace lumotrine
