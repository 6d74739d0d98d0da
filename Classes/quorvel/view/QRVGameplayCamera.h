#pragma once

#include "muvex/view/GameplayCamera.h"

namespace quorvel {

// Never moves.
class QRVGameplayCamera : public muvex::GameplayCamera {};

}  // namespace quorvel
