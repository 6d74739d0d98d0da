#pragma once

#include "kavotrine/controller/KVTGameplayController.h"
#include "kavotrine/model/KVTGameplayModel.h"
#include "kavotrine/view/KVTGameplayScene.h"
#include "wires/Bootstrap.h"

namespace kavotrine {

using KVTGameplaySession = wires::SessionOf<KVTGameplayScene, KVTGameplayController, KVTGameplayModel>;
using KVTGameplayBootstrap = wires::BootstrapOf<KVTGameplaySession>;

}  // namespace kavotrine
