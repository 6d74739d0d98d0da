#pragma once

#include "wistomere/controller/WTMGameplayController.h"
#include "wistomere/model/Display.h"
#include "wistomere/model/Running.h"
#include "wistomere/model/WTMGameplayModel.h"

namespace wistomere::running {

WTMGameplayController& controller();  // screens know it only as flow()

}  // namespace wistomere::running
