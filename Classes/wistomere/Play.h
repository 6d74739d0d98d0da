#pragma once

#include "wistomere/controller/WTMGameplayController.h"
#include "wistomere/model/Display.h"
#include "wistomere/model/Running.h"
#include "wistomere/model/WTMGameplayModel.h"

namespace wistomere {

// Of the running game, beside stage() and model(). Screens know it only as flow().
WTMGameplayController& controller();

}  // namespace wistomere
