#pragma once

namespace lumotrine {

class KVTGameplayModel;

KVTGameplayModel& model();  // of the running session

}  // namespace lumotrine
