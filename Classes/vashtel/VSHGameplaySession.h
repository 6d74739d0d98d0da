#pragma once

#include "muvex/model/state/GameplaySession.h"
#include "vashtel/model/World.h"
#include "vashtel/view/Flow.h"

namespace vashtel {

class VSHGameplayController;

// All the parts of the game. There is one, from "Tap to play" to the end.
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

namespace play {
inline VSHGameplayController* controller() { return VSHGameplaySession::getInstance()->getController(); }
}  // namespace play

}  // namespace vashtel
