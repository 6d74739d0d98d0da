#pragma once

#include "muvex/model/core/ScreenObject.h"

namespace muvex {

// A screen object that is part of the interface, not of the game world.
class Widget : public ScreenObject {};

}  // namespace muvex
