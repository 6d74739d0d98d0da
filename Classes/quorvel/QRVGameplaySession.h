#pragma once

#include "engine/base/RefPtr.h"
#include "muvex/model/state/GameplaySession.h"

namespace quorvel {

class MissionManager;
class PowerupManager;
class QRVCollisionWorld;
class QRVGameplayCamera;
class QRVGameplayController;
class QRVGameplayModel;
class QRVGameplayScene;
class QRVGameplayView;

// The parts of the running puzzle. Every screen reaches the controller, the model and the scene through it.
class QRVGameplaySession : public muvex::GameplaySession {
public:
    QRVGameplaySession(muvex::GameLevel* level, muvex::MainGameLoop* loop, QRVGameplayScene* scene,
                       QRVGameplayController* controller, QRVGameplayModel* model, QRVGameplayView* view,
                       QRVGameplayCamera* camera, QRVCollisionWorld* collisionWorld,
                       muvex::GameplayStateManager* stateManager, muvex::GameActionManager* actionManager);
    ~QRVGameplaySession() override;

    static QRVGameplaySession* getInstance() { return instance; }  // null before the game has loaded

    QRVGameplayController* getController() const { return controller_; }
    QRVGameplayModel* getModel() const { return model_; }
    QRVGameplayScene* getScene() const { return scene_; }
    QRVGameplayView* getView() const { return view_; }
    QRVGameplayCamera* getCamera() const { return camera_; }
    QRVCollisionWorld* getCollisionWorld() const { return collisionWorld_; }

    // Null: the puzzle as it is has neither missions nor power-ups beside its levels.
    MissionManager* getMissionManager() const { return missionManager_; }
    PowerupManager* getPowerupManager() const { return powerupManager_; }
    void setMissionManager(MissionManager* manager);
    void setPowerupManager(PowerupManager* manager);

private:
    static QRVGameplaySession* instance;

    // The base keeps them alive.
    QRVCollisionWorld* collisionWorld_;
    QRVGameplayController* controller_;
    QRVGameplayModel* model_;
    QRVGameplayView* view_;
    QRVGameplayCamera* camera_;
    QRVGameplayScene* scene_;

    engine::RefPtr<MissionManager> missionManager_;
    engine::RefPtr<PowerupManager> powerupManager_;
};

}  // namespace quorvel
