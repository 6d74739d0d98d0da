#pragma once

#include "wistomere/controller/WTMGameplayController.h"
#include "wistomere/model/WTMGameplayModel.h"

namespace wistomere {

// The one way from a puzzle or a screen up to the running game.
engine::Node* stage();  // holds everything that is shown
WTMGameplayModel& model();
WTMGameplayController& controller();

}  // namespace wistomere
