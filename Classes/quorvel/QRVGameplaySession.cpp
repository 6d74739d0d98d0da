/*
 * Makes the running session reachable through one static pointer, which the constructor sets and
 * the destructor clears. The constructor hands the parts to the base class and also keeps those of
 * this game under their own types, so that callers need no casts.
 */
#include "quorvel/QRVGameplaySession.h"

#include "muvex/utils/Assertion.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/controller/missions/MissionManager.h"
#include "quorvel/controller/powerups/PowerupManager.h"
#include "quorvel/model/QRVCollisionWorld.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/view/QRVGameplayCamera.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/QRVGameplayView.h"

namespace quorvel {

QRVGameplaySession* QRVGameplaySession::instance = nullptr;

QRVGameplaySession::QRVGameplaySession(muvex::GameLevel* level, muvex::MainGameLoop* loop, QRVGameplayScene* scene,
                                       QRVGameplayController* controller, QRVGameplayModel* model,
                                       QRVGameplayView* view, QRVGameplayCamera* camera,
                                       QRVCollisionWorld* collisionWorld, muvex::GameplayStateManager* stateManager,
                                       muvex::GameActionManager* actionManager)
    : GameplaySession(level, loop, scene, controller, model, view, camera, collisionWorld, stateManager, actionManager),
      collisionWorld_(collisionWorld),
      controller_(controller),
      model_(model),
      view_(view),
      camera_(camera),
      scene_(scene) {
    // The session before must be gone by now. Otherwise the pointer would move on to this one
    // while the other still runs.
    muvex::Assertion::make(instance == nullptr);
    instance = this;
}

// The parts go after this. In their destructors there is no session of this game any more.
QRVGameplaySession::~QRVGameplaySession() {
    // Compared first, so that a session which is not the current one leaves the pointer of the
    // current one alone.
    if (instance == this) instance = nullptr;
}

void QRVGameplaySession::setMissionManager(MissionManager* manager) { missionManager_ = manager; }
void QRVGameplaySession::setPowerupManager(PowerupManager* manager) { powerupManager_ = manager; }

}  // namespace quorvel
