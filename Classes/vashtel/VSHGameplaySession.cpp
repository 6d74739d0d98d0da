#include "vashtel/VSHGameplaySession.h"

#include "muvex/utils/Assertion.h"
#include "vashtel/controller/VSHGameplayController.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/walls/VSHCollisionWorld.h"
#include "vashtel/view/VSHGameplayCamera.h"
#include "vashtel/view/VSHGameplayScene.h"
#include "vashtel/view/VSHGameplayView.h"

namespace vashtel {

VSHGameplaySession* VSHGameplaySession::instance = nullptr;

VSHGameplaySession::VSHGameplaySession(muvex::GameLevel* level, muvex::MainGameLoop* loop, VSHGameplayScene* scene,
                                       VSHGameplayController* controller, VSHGameplayModel* model,
                                       VSHGameplayView* view, VSHGameplayCamera* camera,
                                       VSHCollisionWorld* collisionWorld, muvex::GameplayStateManager* stateManager)
    : GameplaySession(level, loop, scene, controller, model, view, camera, collisionWorld, stateManager, nullptr) {
    muvex::Assertion::make(!instance, "one session at a time");
    instance = this;
}

VSHGameplaySession::~VSHGameplaySession() {
    if (instance == this) instance = nullptr;
}

VSHGameplayCamera* VSHGameplaySession::getCamera() const {
    return static_cast<VSHGameplayCamera*>(GameplaySession::getCamera());
}

VSHGameplayModel* VSHGameplaySession::getModel() const {
    return static_cast<VSHGameplayModel*>(GameplaySession::getModel());
}

VSHCollisionWorld* VSHGameplaySession::getCollisionWorld() const {
    return static_cast<VSHCollisionWorld*>(GameplaySession::getCollisionWorld());
}

VSHGameplayController* VSHGameplaySession::getController() const {
    return static_cast<VSHGameplayController*>(GameplaySession::getController());
}

VSHGameplayScene* VSHGameplaySession::getScene() const {
    return static_cast<VSHGameplayScene*>(GameplaySession::getScene());
}

VSHGameplayView* VSHGameplaySession::getView() const {
    return static_cast<VSHGameplayView*>(GameplaySession::getView());
}

Flow* play::flow() { return controller(); }
VSHGameplayScene* play::scene() { return VSHGameplaySession::getInstance()->getScene(); }
VSHGameplayView* play::view() { return VSHGameplaySession::getInstance()->getView(); }
VSHGameplayCamera* play::camera() { return VSHGameplaySession::getInstance()->getCamera(); }

}  // namespace vashtel
