#include "quorvel/QRVGameplayBootstrap.h"

#include "muvex/model/actions/Action.h"
#include "muvex/model/actions/GameActionManager.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/model/state/GameLevel.h"
#include "muvex/model/state/GameplayBootstrap.h"
#include "muvex/model/state/GameplayStateManager.h"
#include "muvex/utils/Assertion.h"
#include "muvex/view/widgets/Labels.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/model/QRVCollisionWorld.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/view/QRVGameplayCamera.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/QRVGameplayView.h"

namespace quorvel {

using engine::autoreleased;

muvex::AtomicRef<QRVGameplaySession*> QRVGameplayBootstrap::session;

QRVGameplaySession* QRVGameplayBootstrap::createSession() {
    muvex::Assertion::make(!session);
    if (!muvex::Labels::labels) muvex::Widgets::init();  // they went with the session before

    auto* scene = autoreleased(new QRVGameplayScene);
    auto* loop = autoreleased(new muvex::MainGameLoop);
    auto* controller = autoreleased(new QRVGameplayController);
    auto* level = autoreleased(new muvex::GameLevel);
    auto* model = autoreleased(new QRVGameplayModel);
    auto* view = autoreleased(new QRVGameplayView);
    auto* camera = autoreleased(new QRVGameplayCamera);
    auto* collisionWorld = autoreleased(new QRVCollisionWorld);
    auto* stateManager = autoreleased(new muvex::GameplayStateManager);
    auto* actionManager = autoreleased(new muvex::GameActionManager);
    session = autoreleased(new QRVGameplaySession(level, loop, scene, controller, model, view, camera, collisionWorld,
                                                  stateManager, actionManager));
    muvex::GameplayBootstrap::start(session);
    return session;
}

void QRVGameplayBootstrap::destroySession() {
    muvex::Widgets::destroy();
    session.reset();
}

}  // namespace quorvel
