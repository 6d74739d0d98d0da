#pragma once

#include <functional>

namespace sklenta::view {

// Dims the race until the next touch. Arrows lead through the levels that have been reached.
class PauseScreen {
public:
    struct Levels {
        std::function<int()> chosen;  // from 1
        int last = 1;
        std::function<void()> undo;  // they do nothing at the first and at the last
        std::function<void()> advance;
    };
    static void show(const Levels& levels, std::function<void()> onTouch);
};

}  // namespace sklenta::view
