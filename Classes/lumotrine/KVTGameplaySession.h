#pragma once

#include "lumotrine/controller/KVTGameplayController.h"
#include "lumotrine/model/KVTGameplayModel.h"
#include "lumotrine/view/KVTGameplayScene.h"
#include "wires/Session.h"

namespace lumotrine {

using KVTGameplaySession = wires::SessionOf<KVTGameplayScene, KVTGameplayController, KVTGameplayModel>;

}  // namespace lumotrine
