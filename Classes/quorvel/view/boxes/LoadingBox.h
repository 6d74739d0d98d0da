#pragma once

namespace quorvel {

// Asks the player to wait.
class LoadingBox {
public:
    static void show();
};

}  // namespace quorvel
