#pragma once

#include "wistomere/controller/WTMGameplayController.h"
#include "wistomere/model/Upward.h"
#include "wistomere/model/WTMGameplayModel.h"

namespace wistomere {

// The way from a screen to the running game, beside stage() and model().
WTMGameplayController& controller();

}  // namespace wistomere
