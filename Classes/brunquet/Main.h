#pragma once

#include "quorvel/Main.h"

namespace brunquet {

// The board's application. Blocks and bird are the puzzle's, so it loads and starts as the puzzle does, and then shows
// its own board in place of the puzzle's screens. Like every game it has a store of its own.
class Main : public quorvel::Main {
private:
    void startGame() override;
};

}  // namespace brunquet
