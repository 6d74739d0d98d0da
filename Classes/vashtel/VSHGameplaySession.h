#pragma once

#include "common/app/SessionOf.h"

namespace vashtel {

class VSHCollisionWorld;
class VSHGameplayCamera;
class VSHGameplayController;
class VSHGameplayModel;
class VSHGameplayScene;
class VSHGameplayView;

// All the parts of the game. There is one, from "Tap to play" to the end.
class VSHGameplaySession
    : public common::SessionOf<VSHGameplaySession, VSHGameplayScene, VSHGameplayController, VSHGameplayModel,
                               VSHGameplayView, VSHGameplayCamera, VSHCollisionWorld> {
public:
    using SessionOf::SessionOf;
};

}  // namespace vashtel
