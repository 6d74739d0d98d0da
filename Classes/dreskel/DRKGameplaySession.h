#pragma once

#include "muvex/model/state/GameplaySession.h"

namespace dreskel {

class DRKCollisionWorld;
class DRKGameLevel;
class DRKGameplayCamera;
class DRKGameplayController;
class DRKGameplayModel;
class DRKGameplayScene;
class DRKGameplayView;

// Everything that one race is made of, by its own type. Each race gets a new one.
class DRKGameplaySession : public muvex::GameplaySession {
public:
    DRKGameplaySession(DRKGameLevel* level, muvex::MainGameLoop* loop, DRKGameplayScene* scene,
                       DRKGameplayController* controller, DRKGameplayModel* model, DRKGameplayView* view,
                       DRKGameplayCamera* camera, DRKCollisionWorld* world, muvex::GameplayStateManager* stateManager,
                       muvex::GameActionManager* actionManager);
    ~DRKGameplaySession() override;

    static DRKGameplaySession* getInstance() { return instance; }  // null when there is none

    DRKGameLevel* getLevel() const;
    DRKGameplayScene* getScene() const;
    DRKGameplayController* getController() const;
    DRKGameplayModel* getModel() const;
    DRKGameplayView* getView() const;
    DRKGameplayCamera* getCamera() const;
    DRKCollisionWorld* getCollisionWorld() const;

private:
    static DRKGameplaySession* instance;
};

}  // namespace dreskel
