#pragma once

#include "common/app/SessionOf.h"

namespace dreskel {

class DRKCollisionWorld;
class DRKGameLevel;
class DRKGameplayCamera;
class DRKGameplayController;
class DRKGameplayModel;
class DRKGameplayScene;
class DRKGameplayView;

// Everything that one race is made of, by its own type. Each race gets a new one.
class DRKGameplaySession
    : public common::SessionOf<DRKGameplaySession, DRKGameplayScene, DRKGameplayController, DRKGameplayModel,
                               DRKGameplayView, DRKGameplayCamera, DRKCollisionWorld, DRKGameLevel> {
public:
    using SessionOf::SessionOf;
    ~DRKGameplaySession() override;
};

}  // namespace dreskel
