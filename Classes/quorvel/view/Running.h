#pragma once

#include "quorvel/model/Running.h"

namespace quorvel {

class QRVGameplayScene;

namespace running {

QRVGameplayScene* scene();

}  // namespace running

}  // namespace quorvel
