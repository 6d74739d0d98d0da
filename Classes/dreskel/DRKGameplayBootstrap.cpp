#include "dreskel/DRKGameplayBootstrap.h"

#include "dreskel/controller/DRKGameplayController.h"
#include "dreskel/model/DRKGameplayModel.h"
#include "dreskel/model/camera/DRKGameplayCamera.h"
#include "dreskel/model/gravity/DRKCollisionWorld.h"
#include "dreskel/model/level/DRKGameLevel.h"
#include "dreskel/view/DRKGameplayScene.h"
#include "dreskel/view/DRKGameplayView.h"
#include "muvex/model/actions/GameActionManager.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/model/state/GameplayStateManager.h"

namespace dreskel {

using muvex::autoreleased;

muvex::AtomicRef<DRKGameplaySession*> DRKGameplayBootstrap::session;

DRKGameplaySession* DRKGameplayBootstrap::createSession() {
    clearSession();

    auto* actionManager = autoreleased(new muvex::GameActionManager);
    auto* scene = autoreleased(new DRKGameplayScene);
    auto* loop = autoreleased(new muvex::MainGameLoop);
    auto* controller = autoreleased(new DRKGameplayController);
    auto* level = autoreleased(new DRKGameLevel);
    auto* model = autoreleased(new DRKGameplayModel);
    auto* view = autoreleased(new DRKGameplayView);
    auto* camera = autoreleased(new DRKGameplayCamera);
    auto* world = autoreleased(new DRKCollisionWorld);
    auto* stateManager = autoreleased(new muvex::GameplayStateManager);
    session = decltype(session)::adopt(new DRKGameplaySession(level, loop, scene, controller, model, view, camera,
                                                              world, stateManager, actionManager));

    for (auto* part : std::initializer_list<muvex::GameplayBootstrapObject*>{view, scene, world, model, level, camera,
                                                                             controller, loop}) {
        part->bootstrap();
    }
    return session;
}

void DRKGameplayBootstrap::clearSession() {
    if (session) session->getScene()->removeFromParent();
    session.reset();
}

}  // namespace dreskel
