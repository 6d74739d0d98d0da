#pragma once

#include "quorvel/controller/QRVGameplayLifecycleManager.h"

namespace quorvel {

// Why the level is lost, and a button to try again.
class GameOverBox {
public:
    static void show(QRVGameplayLifecycleManager::GameOverReason reason);
};

}  // namespace quorvel
