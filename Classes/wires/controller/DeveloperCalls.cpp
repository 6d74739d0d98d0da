/*
 * Registers calls by which a script can swap the menu for another screen, turn the tutorial on or
 * add points. The swap looks the session up at each call, while the other two keep the controller
 * they found when they were registered.
 */
#include "wires/controller/DeveloperCalls.h"

#include "engine/app/DeveloperFunctions.h"
#include "wires/Session.h"
#include "wires/view/screens/MenuLayer.h"

namespace wires {

using engine::DeveloperFunctions;

void offerInPlaceOfTheMenu(const std::string& name, std::function<engine::Node*(std::function<void()>)> create) {
    DeveloperFunctions::addWithArgument(name, [create = std::move(create)](const std::string&) {
        Session* session = Session::getInstance();
        engine::Node* menu = session->getScene()->getChildByName("menu");
        // False tells the caller that there was no menu to replace.
        if (!menu) return false;
        menu->removeFromParent();
        // The new screen gets the callback that the menu had, so playing on from it starts a fresh
        // run.
        session->getScene()->addChild(create([session] { session->getController()->unpauseGame(true); }),
                                      GameplayController::OVERLAY_Z_ORDER);
        return true;
    });
}

void offerDeveloperCalls() {
    offerInPlaceOfTheMenu("challenge-layer", MenuLayer::createChallengeLayer);
    // Needs a session already. Points sent while no run is being played are ignored by the
    // controller.
    GameplayController* controller = Session::getInstance()->getController();
    DeveloperFunctions::add("tutorial", [controller] { controller->setTutorialEnabled(true); });
    DeveloperFunctions::addWithNumber("score", 0, 1000,
                                      [controller](int points) { controller->incrementScore(points); });
}

}  // namespace wires
