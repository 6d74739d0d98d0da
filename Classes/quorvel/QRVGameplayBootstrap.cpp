/*
 * Builds the puzzle's session, gives its model a display and starts it, and later takes it apart
 * again. The static reference holds the session in between, so createSession() must not be called
 * twice without destroySession() between the calls.
 */
#include "quorvel/QRVGameplayBootstrap.h"

#include "muvex/model/actions/GameActionManager.h"
#include "muvex/model/state/GameplayBootstrap.h"
#include "muvex/utils/Assertion.h"
#include "muvex/view/widgets/Labels.h"
#include "quorvel/controller/GameDisplay.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/model/QRVCollisionWorld.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/view/QRVGameplayCamera.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/QRVGameplayView.h"

namespace quorvel {

muvex::AtomicRef<QRVGameplaySession*> QRVGameplayBootstrap::session;

QRVGameplaySession* QRVGameplayBootstrap::createSession() {
    muvex::Assertion::make(!session);
    if (!muvex::Labels::labels) muvex::Widgets::init();  // they went with the session before

    session = QRVGameplaySession::create(engine::autoreleased(new muvex::GameActionManager));
    // The display goes in before the start, so that whatever the start sets going can already ask
    // the model for it.
    session->getModel()->setDisplay(createDisplay());
    muvex::GameplayBootstrap::start(session);
    return session;
}

void QRVGameplayBootstrap::destroySession() {
    muvex::Widgets::destroy();
    session.reset();
}

}  // namespace quorvel
