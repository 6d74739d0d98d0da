#pragma once

#include "muvex/model/state/GameplaySession.h"

namespace vashtel {

class VSHCollisionWorld;
class VSHGameplayCamera;
class VSHGameplayController;
class VSHGameplayModel;
class VSHGameplayScene;
class VSHGameplayView;

// All the parts of the game. There is one, from "Tap to play" to the end, and everything finds the rest through it.
class VSHGameplaySession : public muvex::GameplaySession {
public:
    VSHGameplaySession(muvex::GameLevel* level, muvex::MainGameLoop* loop, VSHGameplayScene* scene,
                       VSHGameplayController* controller, VSHGameplayModel* model, VSHGameplayView* view,
                       VSHGameplayCamera* camera, VSHCollisionWorld* collisionWorld,
                       muvex::GameplayStateManager* stateManager);
    ~VSHGameplaySession() override;

    static VSHGameplaySession* getInstance() { return instance; }  // null before the first and while it ends

    VSHGameplayCamera* getCamera() const;
    VSHGameplayModel* getModel() const;
    VSHCollisionWorld* getCollisionWorld() const;
    VSHGameplayController* getController() const;
    VSHGameplayScene* getScene() const;
    VSHGameplayView* getView() const;

private:
    static VSHGameplaySession* instance;
};

// Short ways to the parts of the session.
namespace play {
inline VSHGameplayCamera* camera() { return VSHGameplaySession::getInstance()->getCamera(); }
inline VSHGameplayModel* model() { return VSHGameplaySession::getInstance()->getModel(); }
inline VSHCollisionWorld* world() { return VSHGameplaySession::getInstance()->getCollisionWorld(); }
inline VSHGameplayController* controller() { return VSHGameplaySession::getInstance()->getController(); }
inline VSHGameplayScene* scene() { return VSHGameplaySession::getInstance()->getScene(); }
inline VSHGameplayView* view() { return VSHGameplaySession::getInstance()->getView(); }
inline muvex::MainGameLoop* loop() { return VSHGameplaySession::getInstance()->getLoop(); }
}  // namespace play

}  // namespace vashtel
