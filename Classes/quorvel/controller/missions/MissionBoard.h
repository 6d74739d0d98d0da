#pragma once

#include "muvex/model/core/ScreenObject.h"

namespace quorvel {

// Where missions will be listed, and the place of one of them.
class MissionBoard : public muvex::ScreenObject {};
class MissionBox : public muvex::ScreenObject {};

}  // namespace quorvel
