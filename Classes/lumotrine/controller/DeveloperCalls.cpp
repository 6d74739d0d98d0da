#include "lumotrine/controller/DeveloperCalls.h"

#include "lumotrine/KVTGameplaySession.h"
#include "lumotrine/model/Upward.h"
#include "lumotrine/view/screens/MenuGameplayLayer.h"
#include "wires/controller/DeveloperCalls.h"
#include "wires/model/Upward.h"

namespace lumotrine {

namespace {

KVTGameplayController& controller() { return *KVTGameplaySession::getInstance()->getController(); }

void offerNumbered(const std::string& name, int least, int most, std::function<void(int)> call) {
    wires::offerCall(name, [=](int number) {
        if (number < least || number > most) return false;
        call(number);
        return true;
    });
}

void offerPlain(const std::string& name, std::function<void()> call) {
    offerNumbered(name, 0, 0, [call](int) { call(); });
}

}  // namespace

void offerDeveloperCalls() {
    wires::offerDeveloperCalls();
    wires::offerInPlaceOfTheMenu("options", MenuGameplayLayer::createWithOptions);
    offerPlain("challenges", [] { model().createChallengeManager("/v1/lumotrines"); });
    offerPlain("sign", [] { wires::upward::showBanner("sign-challenge", 0, ""); });
    offerPlain("complete", [] { controller().showLevelComplete(); });
    offerPlain("new-skin", [] { controller().showNewSkinUnlocked(); });
    offerNumbered("world", 0, wires::LEVEL_TYPE_COUNT - 1,
                  [](int type) { model().setLevelType(static_cast<wires::LevelType>(type)); });
    offerNumbered("level", 1, wires::HIGHEST_SCORE, [](int level) { controller().setLevelIndex(level - 1); });
    offerNumbered("heat", 0, 2,
                  [](int scale) { model().getPlayer()->setSkinEffect(static_cast<PlayerSkin::EffectScale>(scale)); });
}

}  // namespace lumotrine
