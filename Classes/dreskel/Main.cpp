/*
 * Starts the services, the app session and then the first race session, with its menu open. The
 * app session has to come first: opening a race session sends EVENT_SCENE_CHANGED, and the
 * listener that places the star counter is registered in its init.
 */
#include "dreskel/Main.h"

#include "dreskel/DRKGameplayBootstrap.h"
#include "dreskel/controller/DRKAppSession.h"
#include "dreskel/controller/DRKGameplayController.h"
#include "dreskel/controller/DeveloperCalls.h"
#include "engine/app/Director.h"

namespace dreskel {

void Main::init() {
    startServices({.font = "Comic Book"});
    muvex::autoreleased(new DRKAppSession)->init();
    common::GameServices::atEnd(DRKAppSession::clearSession);
    common::GameServices::atEnd(DRKGameplayBootstrap::clearSession);
    engine::Director::get().setDisplayStats(false);

    DRKGameplayController::openSessionIn(runFirstScene())->showMenu();
    offerDeveloperCalls();
}

}  // namespace dreskel
