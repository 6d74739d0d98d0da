#pragma once

namespace lumotrine {

class KVTGameplayModel;

// Of the running session, beside what wires/model/Running.h has.
namespace running {

KVTGameplayModel& model();

}  // namespace running

}  // namespace lumotrine
