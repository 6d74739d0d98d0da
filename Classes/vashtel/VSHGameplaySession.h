#pragma once

#include "common/app/SessionOf.h"
#include "vashtel/model/World.h"
#include "vashtel/view/Flow.h"

namespace vashtel {

class VSHGameplayController;

// All the parts of the game. There is one, from "Tap to play" to the end.
class VSHGameplaySession
    : public common::SessionOf<VSHGameplaySession, VSHGameplayScene, VSHGameplayController, VSHGameplayModel,
                               VSHGameplayView, VSHGameplayCamera, VSHCollisionWorld> {
public:
    using SessionOf::SessionOf;
};

namespace play {
inline VSHGameplayController* controller() { return VSHGameplaySession::getInstance()->getController(); }
}  // namespace play

}  // namespace vashtel
