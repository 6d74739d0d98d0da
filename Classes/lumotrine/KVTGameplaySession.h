#pragma once

#include "lumotrine/controller/KVTGameplayController.h"
#include "lumotrine/model/KVTGameplayModel.h"
#include "lumotrine/view/KVTGameplayScene.h"
#include "wires/Bootstrap.h"

namespace lumotrine {

using KVTGameplaySession = wires::SessionOf<KVTGameplayScene, KVTGameplayController, KVTGameplayModel>;
using KVTGameplayBootstrap = wires::BootstrapOf<KVTGameplaySession>;

}  // namespace lumotrine
