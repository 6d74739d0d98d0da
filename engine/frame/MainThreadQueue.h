#pragma once

#include <functional>

namespace engine {

// Functions from anywhere that are to run on the main thread, in order, at the start of the next frame.
// No pause of the game holds this queue up. Those added while it runs wait for the following frame.
class MainThreadQueue {
public:
    static void add(std::function<void()> function);  // from any thread
    static void run();
};

}  // namespace engine
