#pragma once

#include <functional>

namespace sklenta::view {

// Dims the race until the next touch. Its left arrow asks for the level before.
class PauseScreen {
public:
    static void show(std::function<void()> onUndoLevel, std::function<void()> onTouch);
};

}  // namespace sklenta::view
