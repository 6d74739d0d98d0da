#pragma once

#include <functional>

namespace sklenta::view {

// Dims the race until the next touch, which may be on an arrow, too. The left one asks for the level before.
class PauseScreen {
public:
    static void show(int level, std::function<void()> onUndoLevel, std::function<void()> onTouch);
};

}  // namespace sklenta::view
