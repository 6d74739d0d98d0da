#pragma once

namespace quorvel {

// Who made the game.
class CreditsBox {
public:
    static void show();
};

}  // namespace quorvel
