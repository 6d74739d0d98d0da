#pragma once

#include "vashtel/view/Running.h"

namespace vashtel {

class VSHGameplayController;

namespace running {

VSHGameplayController* controller();

}  // namespace running

}  // namespace vashtel
