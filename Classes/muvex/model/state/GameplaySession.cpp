/*
 * Owns the parts of one game's play and publishes the newest session as the current one. The
 * constructor retains each part once, and the destructor gives them back in a deliberate order,
 * clearing each pointer before the release. The getters can therefore return null while a session
 * is being torn down.
 */
#include "muvex/model/state/GameplaySession.h"

#include "muvex/controller/GameplayController.h"
#include "muvex/model/actions/GameActionManager.h"
#include "muvex/model/collision/CollisionWorld.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/model/state/GameLevel.h"
#include "muvex/model/state/GameplayModel.h"
#include "muvex/model/state/GameplayStateManager.h"
#include "muvex/utils/Assertion.h"
#include "muvex/view/GameplayCamera.h"
#include "muvex/view/GameplayScene.h"
#include "muvex/view/GameplayView.h"

#include <utility>

namespace muvex {

GameplaySession* GameplaySession::instance = nullptr;

GameplaySession::GameplaySession(GameLevel* level, MainGameLoop* loop, GameplayScene* scene,
                                 GameplayController* controller, GameplayModel* model, GameplayView* view,
                                 GameplayCamera* camera, CollisionWorld* collisionWorld,
                                 GameplayStateManager* stateManager, GameActionManager* actionManager)
    : actionManager_(actionManager),
      level_(level),
      loop_(loop),
      scene_(scene),
      controller_(controller),
      model_(model),
      view_(view),
      camera_(camera),
      collisionWorld_(collisionWorld),
      stateManager_(stateManager) {
    // Replaces an earlier session without releasing it; its owner still has to do that.
    instance = this;
    for (engine::Ref* part : std::initializer_list<engine::Ref*>{level, loop, scene, controller, model, view, camera,
                                                                 collisionWorld, stateManager, actionManager}) {
        add(part);
    }
}

// The loop goes early, since it keeps everything alive that it updates; the scene goes before the view,
// which is its child.
GameplaySession::~GameplaySession() {
    handBack(actionManager_);
    handBack(level_);
    handBack(loop_);
    handBack(controller_);
    handBack(model_);
    handBack(camera_);
    handBack(stateManager_);
    handBack(scene_);
    handBack(view_);
    handBack(collisionWorld_);
    // Cleared last, so that destructors of parts can still find the session. The test keeps a
    // newer session current when an older one dies after it.
    if (instance == this) instance = nullptr;
}

// A part's destructor may still look at the session: it finds the parts that are left.
template <typename Part>
void GameplaySession::handBack(Part*& part) {
    // The member becomes null before the release, so a destructor that asks for this part gets
    // null and not a pointer to a dying object.
    remove(std::exchange(part, nullptr));
}

GameplaySession* GameplaySession::getInstance() { return instance; }

// Makes an older session current again, for instance after another was constructed; nothing is
// retained by this.
void GameplaySession::setInstanceForCurrent() { instance = this; }

void GameplaySession::add(engine::Ref* object) {
    if (object) object->retain();
}

void GameplaySession::remove(engine::Ref* object) {
    if (!object) return;
    // A count of 1 means that only the session's own hold is left. A higher count is reported, but
    // the release below still happens, and the other holder then keeps the object alive.
    Assertion::make(object->getReferenceCount() == 1, "somebody else still holds this part");
    object->release();
}

}  // namespace muvex
