#include "vashtel/VSHGameplayBootstrap.h"

#include "common/app/GameServices.h"
#include "engine/base/AutoreleasePool.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/model/state/GameLevel.h"
#include "muvex/model/state/GameplayBootstrap.h"
#include "muvex/model/state/GameplayStateManager.h"
#include "vashtel/VSHGameplaySession.h"
#include "vashtel/controller/VSHGameplayController.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/walls/VSHCollisionWorld.h"
#include "vashtel/view/VSHGameplayCamera.h"
#include "vashtel/view/VSHGameplayScene.h"
#include "vashtel/view/VSHGameplayView.h"

namespace vashtel {

VSHGameplaySession* VSHGameplayBootstrap::session = nullptr;

VSHGameplaySession* VSHGameplayBootstrap::createSession() {
    using engine::autoreleased;
    session = new VSHGameplaySession(autoreleased(new muvex::GameLevel), autoreleased(new muvex::MainGameLoop),
                                     autoreleased(new VSHGameplayScene), autoreleased(new VSHGameplayController),
                                     autoreleased(new VSHGameplayModel), autoreleased(new VSHGameplayView),
                                     autoreleased(new VSHGameplayCamera), autoreleased(new VSHCollisionWorld),
                                     autoreleased(new muvex::GameplayStateManager));
    common::GameServices::atEnd(destroySession);
    muvex::GameplayBootstrap::start(session);
    return session;
}

// What stands in the world leaves through the view, so that comes first, while every part is there.
void VSHGameplayBootstrap::destroySession() {
    session->getModel()->shutDown();
    session->getScene()->removeFromParent();
    session->getView()->reloadState();
    engine::AutoreleasePool::drain();
    std::exchange(session, nullptr)->release();
}

}  // namespace vashtel
