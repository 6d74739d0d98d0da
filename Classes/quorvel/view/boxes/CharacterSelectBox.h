#pragma once

namespace quorvel {

// The characters to choose from. Their pictures must be loaded.
class CharacterSelectBox {
public:
    static void show();
};

}  // namespace quorvel
