/*
 * Starts a finished session by calling bootstrap() on its parts one after another, from the view
 * to the loop. Each part can reach the others through the session by then, though those later in
 * the list have not started yet.
 */
#include "muvex/model/state/GameplayBootstrap.h"

#include "muvex/controller/GameplayController.h"
#include "muvex/model/collision/CollisionWorld.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/model/state/GameplayModel.h"
#include "muvex/model/state/GameplaySession.h"
#include "muvex/view/GameplayCamera.h"
#include "muvex/view/GameplayScene.h"
#include "muvex/view/GameplayView.h"

namespace muvex {

GameplaySession* GameplayBootstrap::session = nullptr;

void GameplayBootstrap::start(GameplaySession* session) {
    for (GameplayBootstrapObject* part : std::initializer_list<GameplayBootstrapObject*>{
             session->getView(), session->getScene(), session->getCollisionWorld(), session->getModel(),
             session->getCamera(), session->getController(), session->getLoop()}) {
        // A session may lack parts; a null pointer stays null when converted to the base class, so
        // this test catches it.
        if (part) part->bootstrap();
    }
}

}  // namespace muvex
