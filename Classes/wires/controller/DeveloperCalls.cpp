#include "wires/controller/DeveloperCalls.h"

#include "engine/app/DeveloperFunctions.h"
#include "engine/base/Text.h"
#include "wires/Session.h"
#include "wires/view/screens/MenuLayer.h"

namespace wires {

void offerCall(const std::string& name, std::function<bool(int)> call) {
    engine::DeveloperFunctions::addWithArgument(name, [call = std::move(call)](const std::string& word) {
        return Session::getInstance() && call(engine::leadingInt(word));
    });
}

void offerInPlaceOfTheMenu(const std::string& name, std::function<engine::Node*(std::function<void()>)> create) {
    offerCall(name, [create = std::move(create)](int) {
        Session* session = Session::getInstance();
        engine::Node* menu = session->getScene()->getChildByName("menu");
        if (!menu) return false;
        menu->removeFromParent();
        session->getScene()->addChild(create([session] { session->getController()->unpauseGame(true); }),
                                      GameplayController::OVERLAY_Z_ORDER);
        return true;
    });
}

void offerDeveloperCalls() {
    offerInPlaceOfTheMenu("challenge-layer", MenuLayer::createChallengeLayer);
    offerCall("tutorial", [](int) {
        Session::getInstance()->getController()->setTutorialEnabled(true);
        return true;
    });
    offerCall("score", [](int points) {
        if (points < 0 || points > 1000) return false;
        Session::getInstance()->getController()->incrementScore(points);
        return true;
    });
}

}  // namespace wires
