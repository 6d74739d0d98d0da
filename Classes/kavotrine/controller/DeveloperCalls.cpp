#include "kavotrine/controller/DeveloperCalls.h"

#include "engine/app/DeveloperFunctions.h"
#include "engine/base/Text.h"
#include "kavotrine/KVTGameplaySession.h"
#include "kavotrine/view/screens/HelpIntroLayer.h"

namespace kavotrine {

namespace {

using Call = std::function<bool(KVTGameplaySession&, int number)>;

void offer(const std::string& name, Call call) {
    engine::DeveloperFunctions::addWithArgument(name, [call = std::move(call)](const std::string& word) {
        auto* session = KVTGameplaySession::getInstance();
        return session && call(*session, engine::leadingInt(word));
    });
}

template <class Screen>
Call inPlaceOfTheMenu(Screen* (*create)(std::function<void()>)) {
    return [create](KVTGameplaySession& session, int) {
        engine::Node* menu = session.getScene()->getChildByName("menu");
        if (!menu) return false;
        menu->removeFromParent();
        session.getScene()->addChild(create([&session] { session.getController()->unpauseGame(true); }),
                                     KVTGameplayController::OVERLAY_Z_ORDER);
        return true;
    };
}

}  // namespace

void offerDeveloperCalls() {
    offer("intro", inPlaceOfTheMenu(HelpIntroLayer::create));
    offer("challenge-layer", inPlaceOfTheMenu(HelpIntroLayer::createChallengeLayer));
    offer("tutorial", [](KVTGameplaySession& session, int) {
        session.getController()->setTutorialEnabled(true);
        return true;
    });
    offer("world", [](KVTGameplaySession& session, int wanted) {
        if (!wires::isLevelType(wanted)) return false;
        for (int type = 0; type < wires::LEVEL_TYPE_COUNT; ++type) {
            session.getModel()->getRecords().setLevelTypeAvailable(static_cast<wires::LevelType>(type), type == wanted);
        }
        return true;
    });
    offer("score", [](KVTGameplaySession& session, int points) {
        if (points < 0 || points > 1000) return false;
        session.getController()->incrementScore(points);
        return true;
    });
}

}  // namespace kavotrine
