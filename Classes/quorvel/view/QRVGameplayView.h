#pragma once

#include "muvex/view/GameplayView.h"

namespace quorvel {

// The board lies in the scene itself, so this stays empty.
class QRVGameplayView : public muvex::GameplayView {};

}  // namespace quorvel
