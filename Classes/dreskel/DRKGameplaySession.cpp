#include "dreskel/DRKGameplaySession.h"

#include "dreskel/controller/DRKGameplayController.h"
#include "dreskel/model/DRKGameplayModel.h"
#include "dreskel/model/camera/DRKGameplayCamera.h"
#include "dreskel/model/gravity/DRKCollisionWorld.h"
#include "dreskel/model/level/DRKGameLevel.h"
#include "dreskel/view/DRKGameplayScene.h"
#include "dreskel/view/DRKGameplayView.h"
#include "muvex/utils/Assertion.h"

namespace dreskel {

DRKGameplaySession* DRKGameplaySession::instance = nullptr;

DRKGameplaySession::DRKGameplaySession(DRKGameLevel* level, muvex::MainGameLoop* loop, DRKGameplayScene* scene,
                                       DRKGameplayController* controller, DRKGameplayModel* model,
                                       DRKGameplayView* view, DRKGameplayCamera* camera, DRKCollisionWorld* world,
                                       muvex::GameplayStateManager* stateManager,
                                       muvex::GameActionManager* actionManager)
    : GameplaySession(level, loop, scene, controller, model, view, camera, world, stateManager, actionManager) {
    muvex::Assertion::make(!instance, "the session before this one is still there");
    instance = this;
}

DRKGameplaySession::~DRKGameplaySession() {
    getCollisionWorld()->setRunning(false, nullptr, getLoop());
    if (instance == this) instance = nullptr;
}

DRKGameLevel* DRKGameplaySession::getLevel() const { return static_cast<DRKGameLevel*>(GameplaySession::getLevel()); }

DRKGameplayScene* DRKGameplaySession::getScene() const {
    return static_cast<DRKGameplayScene*>(GameplaySession::getScene());
}

DRKGameplayController* DRKGameplaySession::getController() const {
    return static_cast<DRKGameplayController*>(GameplaySession::getController());
}

DRKGameplayModel* DRKGameplaySession::getModel() const {
    return static_cast<DRKGameplayModel*>(GameplaySession::getModel());
}

DRKGameplayView* DRKGameplaySession::getView() const {
    return static_cast<DRKGameplayView*>(GameplaySession::getView());
}

DRKGameplayCamera* DRKGameplaySession::getCamera() const {
    return static_cast<DRKGameplayCamera*>(GameplaySession::getCamera());
}

DRKCollisionWorld* DRKGameplaySession::getCollisionWorld() const {
    return static_cast<DRKCollisionWorld*>(GameplaySession::getCollisionWorld());
}

}  // namespace dreskel
