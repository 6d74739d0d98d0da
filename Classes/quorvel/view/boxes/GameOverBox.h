#pragma once

#include "quorvel/model/levels/GameLevelSources.h"

namespace quorvel {

// Why the level is lost, and a button to try again.
class GameOverBox {
public:
    static void show(GameOverReason reason);
};

}  // namespace quorvel
