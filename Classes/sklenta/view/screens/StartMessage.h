#pragma once

namespace engine {
class Node;
}

namespace sklenta::view {

// A box at the foot of the screen that says what a finger does, and soon rolls away. The lessons on the road do without
// it, so the registry refuses it as long as nobody asks otherwise.
class StartMessage {
public:
    static constexpr const char* ID = "loading";
    static void show(engine::Node* ui);
};

}  // namespace sklenta::view
