#pragma once

#include "common/app/SessionOf.h"
#include "quorvel/controller/missions/MissionManager.h"
#include "quorvel/controller/powerups/PowerupManager.h"

namespace quorvel {

class QRVCollisionWorld;
class QRVGameplayCamera;
class QRVGameplayController;
class QRVGameplayModel;
class QRVGameplayScene;
class QRVGameplayView;

// The parts of the running puzzle. Every screen reaches the controller, the model and the scene through it.
class QRVGameplaySession
    : public common::SessionOf<QRVGameplaySession, QRVGameplayScene, QRVGameplayController, QRVGameplayModel,
                               QRVGameplayView, QRVGameplayCamera, QRVCollisionWorld> {
public:
    using SessionOf::SessionOf;

    // Null: the puzzle as it is has neither missions nor power-ups beside its levels.
    MissionManager* getMissionManager() const { return missionManager_; }
    PowerupManager* getPowerupManager() const { return powerupManager_; }
    void setMissionManager(MissionManager* manager) { missionManager_ = manager; }
    void setPowerupManager(PowerupManager* manager) { powerupManager_ = manager; }

private:
    engine::RefPtr<MissionManager> missionManager_;
    engine::RefPtr<PowerupManager> powerupManager_;
};

}  // namespace quorvel
