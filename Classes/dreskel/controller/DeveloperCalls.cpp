/*
 * Registers the script calls by name. Each is a short lambda that looks up the running session or
 * controller when called, then uses the same public methods as the game, so a call goes on working
 * after a session has been replaced.
 */
#include "dreskel/controller/DeveloperCalls.h"

#include "dreskel/DRKGameplaySession.h"
#include "dreskel/controller/DRKGameplayController.h"
#include "dreskel/model/level/DRKGameLevel.h"
#include "dreskel/model/powerups/PowerupParachute.h"
#include "dreskel/view/DRKGameplayScene.h"
#include "dreskel/view/DRKGameplayView.h"
#include "dreskel/view/screens/Overlays.h"
#include "dreskel/view/screens/PauseGameplayLayer.h"
#include "engine/app/DeveloperFunctions.h"

namespace dreskel {

void offerDeveloperCalls() {
    using Calls = engine::DeveloperFunctions;
    // These hold the getter functions, not their results. Being static, they can be used in the
    // lambdas without a capture.
    static constexpr auto race = DRKGameplaySession::getInstance;
    static constexpr auto controller = DRKGameplayController::current;

    Calls::add("race", [] { controller()->showTransitionToGameplay(); });
    Calls::add("levels", [] {
        // Takes the menu away first if it is open, since the level list would otherwise be added
        // beside it.
        controller()->resetCurrentOverlayLayer();
        controller()->showLevelSelection();
    });
    Calls::add("pauseScreen", [] { race()->getScene()->addChild(PauseGameplayLayer::create(), overlays::SCREEN_Z); });
    Calls::add("gameOver", [] { controller()->showGameOver(); });
    Calls::add("balloon", [] {
        const Player* player = race()->getLevel()->getEntityManager()->getPlayer();
        // The balloon starts to the left of the player and above: with the player at (500, 100) it
        // is dropped at (390, 360). Before a race there may be no player, and then nothing
        // happens.
        if (player) PowerupParachute::drop(player->getPosition() + engine::Vec2(-110, 260));
    });
    Calls::add("snow", [] { race()->getView()->getBackground()->addSnow(); });
    Calls::add("stopSnow", [] { race()->getView()->getBackground()->removeSnow(); });
    Calls::add("autoplay", [] { race()->getLevel()->toggleApplyPlayerForce(); });
    Calls::addWithArgument("follow", [](const std::string& color) {
        controller()->setPlayerByColor(color);
        // setPlayerByColor returns nothing, so the colour is looked up again to tell the script
        // whether such a racer exists.
        return race()->getLevel()->getEntityManager()->getPlayerByColor(color) != nullptr;
    });
    Calls::addWithArgument("physics", [](const std::string& file) {
        controller()->setPlayerPhysicsParameters(file);
        // True says that the call was made. A file without physics shows up in the log instead.
        return true;
    });
}

}  // namespace dreskel
