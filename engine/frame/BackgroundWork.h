#pragma once

#include <functional>

namespace engine {

// Work that takes too long for a frame, such as decoding files. It is done on a thread of its own, one piece after
// the other, and at once in a scripted run, so that this repeats exactly.
class BackgroundWork {
public:
    // `work` may touch nothing that is shared. `done` comes on the main thread, at the start of a later frame.
    static void add(std::function<void()> work, std::function<void()> done);
};

}  // namespace engine
