#pragma once

namespace quorvel {

// Introduces a character that the player has won.
class NewCharacterBox {
public:
    static void show(int character);
};

}  // namespace quorvel
