#pragma once

#include "common/app/SessionOf.h"
#include "muvex/model/collision/CollisionWorld.h"
#include "muvex/view/GameplayCamera.h"
#include "muvex/view/GameplayView.h"
#include "wistomere/view/WTMGameplayScene.h"

namespace wistomere {

class WTMGameplayController;
class WTMGameplayModel;

// The game adds nothing to these parts.
class WTMGameplayView : public muvex::GameplayView {};
class WTMGameplayCamera : public muvex::GameplayCamera {};
class WTMCollisionWorld : public muvex::CollisionWorld {};

// Everything that makes up the running game. There is one for the whole run.
class WTMGameplaySession
    : public common::SessionOf<WTMGameplaySession, WTMGameplayScene, WTMGameplayController, WTMGameplayModel,
                               WTMGameplayView, WTMGameplayCamera, WTMCollisionWorld> {
public:
    using SessionOf::SessionOf;
};

}  // namespace wistomere
