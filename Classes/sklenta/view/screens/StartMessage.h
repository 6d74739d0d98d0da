#pragma once

namespace engine {
class Node;
}

namespace sklenta::view {

// A box at the foot of the screen that says what a tap does, and rolls away before the race begins.
class StartMessage {
public:
    static void show(engine::Node* ui);
};

}  // namespace sklenta::view
