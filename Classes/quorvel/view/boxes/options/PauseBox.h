#pragma once

#include "quorvel/view/boxes/options/PauseContext.h"

namespace quorvel {

// Stops the level: sound, help and the ways out of it.
class PauseBox {
public:
    static void show(PauseContext context);
};

}  // namespace quorvel
