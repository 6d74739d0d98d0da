/*
 * Owns the one running session in a static reference. Creating a session ends the one before it,
 * links level and scene, and then bootstraps the parts in a fixed order, the view first and the
 * loop last.
 */
#include "dreskel/DRKGameplayBootstrap.h"

#include "dreskel/controller/DRKGameplayController.h"
#include "dreskel/model/DRKGameplayModel.h"
#include "dreskel/model/camera/DRKGameplayCamera.h"
#include "dreskel/model/gravity/DRKCollisionWorld.h"
#include "dreskel/model/level/DRKGameLevel.h"
#include "dreskel/view/DRKGameplayScene.h"
#include "dreskel/view/DRKGameplayView.h"
#include "muvex/model/actions/GameActionManager.h"

namespace dreskel {

muvex::AtomicRef<DRKGameplaySession*> DRKGameplayBootstrap::session;

DRKGameplaySession* DRKGameplayBootstrap::createSession() {
    clearSession();

    session = DRKGameplaySession::create(engine::autoreleased(new muvex::GameActionManager));
    // Before the bootstrap loop, so that the level already has its display when the parts start
    // up.
    session->getLevel()->setDisplay(session->getScene());
    for (auto* part : std::initializer_list<muvex::GameplayBootstrapObject*>{
             session->getView(), session->getScene(), session->getCollisionWorld(), session->getModel(),
             session->getLevel(), session->getCamera(), session->getController(), session->getLoop()}) {
        part->bootstrap();
    }
    return session;
}

void DRKGameplayBootstrap::clearSession() {
    // The scene is reached through the session, so it has to leave the stage before the reference
    // is dropped. Without a session this does nothing.
    if (session) session->getScene()->removeFromParent();
    session.reset();
}

}  // namespace dreskel
