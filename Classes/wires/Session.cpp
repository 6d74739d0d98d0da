/*
 * Ties the parts of one game together and takes them apart again. The constructor hands them all
 * to the base class and makes the session reachable through the static pointer, start() sets them
 * going, and end() is left with the game services as the last call. Until end() has run, no second
 * session can be made.
 */
#include "wires/Session.h"

#include "common/app/GameServices.h"
#include "engine/base/AutoreleasePool.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/model/state/GameLevel.h"
#include "muvex/model/state/GameplayBootstrap.h"
#include "muvex/model/state/GameplayStateManager.h"
#include "wires/model/KVTCollisionWorld.h"

namespace wires {

using engine::autoreleased;

Session* Session::current = nullptr;

Session::Session(Settings settings, GameplayScene* scene, GameplayController* controller, GameplayModel* model,
                 KVTGameplayView* view)
    : GameplaySession(autoreleased(new muvex::GameLevel), autoreleased(new muvex::MainGameLoop), scene, controller,
                      model, view, autoreleased(new KVTGameplayCamera(view)), autoreleased(new KVTCollisionWorld),
                      autoreleased(new muvex::GameplayStateManager), nullptr),
      settings_(std::move(settings)) {
    muvex::Assertion::make(!current, "one session at a time");
    current = this;
    // After `current` is set and before start(), so that the model has its display by the time the
    // parts are bootstrapped.
    controller->equip(model);
}

void Session::start() {
    common::GameServices::atEnd([this] { end(); });
    muvex::GameplayBootstrap::start(this);
}

// What stands on the path leaves through the view, so that comes first, while every part is there.
void Session::end() {
    getScene()->getBanners().clear();
    getScene()->removeFromParent();
    getModel()->shutDown();
    getView()->reloadState();
    engine::AutoreleasePool::drain();
    // This may destroy the object, so the line after it touches nothing but the static pointer.
    release();
    current = nullptr;
}

}  // namespace wires
