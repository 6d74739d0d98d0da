#pragma once

#include "kavotrine/controller/KVTGameplayController.h"
#include "kavotrine/model/KVTGameplayModel.h"
#include "kavotrine/view/KVTGameplayScene.h"
#include "wires/Session.h"

namespace kavotrine {

using KVTGameplaySession = wires::SessionOf<KVTGameplayScene, KVTGameplayController, KVTGameplayModel>;

}  // namespace kavotrine
