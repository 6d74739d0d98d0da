#pragma once

#include "quorvel/view/Running.h"

namespace quorvel {

class QRVGameplayController;

namespace running {

QRVGameplayController* controller();

}  // namespace running

}  // namespace quorvel
