#pragma once

#include "quorvel/view/boxes/options/PauseContext.h"

namespace quorvel {

// The options of the home screen, and what lies behind the pause box's three dots.
class MoreOptionsBox {
public:
    static void show(PauseContext context);
};

}  // namespace quorvel
