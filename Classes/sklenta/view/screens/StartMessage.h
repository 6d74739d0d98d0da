#pragma once

namespace engine {
class Node;
}

namespace sklenta::view {

// A box at the foot of the screen that says what a finger does, and soon rolls away.
class StartMessage {
public:
    static constexpr const char* ID = "loading";
    static void show(engine::Node* ui);
    static void hide();  // if it is still shown
};

}  // namespace sklenta::view
