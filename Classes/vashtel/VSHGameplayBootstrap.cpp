/*
 * Makes the session and holds it in a static reference until the game ends. The model gets its
 * display before the common bootstrap starts with the session, and the teardown is registered in
 * between.
 */
#include "vashtel/VSHGameplayBootstrap.h"

#include "common/app/GameServices.h"
#include "engine/base/AutoreleasePool.h"
#include "muvex/model/state/GameplayBootstrap.h"
#include "vashtel/controller/GameDisplay.h"
#include "vashtel/controller/VSHGameplayController.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/walls/VSHCollisionWorld.h"
#include "vashtel/view/VSHGameplayCamera.h"
#include "vashtel/view/VSHGameplayScene.h"
#include "vashtel/view/VSHGameplayView.h"

namespace vashtel {

engine::RefPtr<VSHGameplaySession> VSHGameplayBootstrap::session;

VSHGameplaySession* VSHGameplayBootstrap::createSession() {
    session = VSHGameplaySession::create();
    session->getModel()->setDisplay(createDisplay());
    common::GameServices::atEnd(destroySession);
    muvex::GameplayBootstrap::start(session);
    return session;
}

// What stands in the world leaves through the view, so that comes first, while every part is there.
void VSHGameplayBootstrap::destroySession() {
    session->getModel()->shutDown();
    session->getScene()->removeFromParent();
    session->getView()->reloadState();
    // Objects that only wait in the pool go now, while the session still holds its parts; the
    // session's own reference is dropped last.
    engine::AutoreleasePool::drain();
    session.reset();
}

}  // namespace vashtel
