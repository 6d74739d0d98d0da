#pragma once

namespace engine {

class InputQueue;
class View;

// What happened to the window since it was last asked.
struct WindowEvents {
    bool closed = false;
    bool minimized = false;
    bool restored = false;
    bool unfocused = false;  // another window has the keyboard now
    bool fullScreenToggled = false;

    // Fingers and keys go to the queue: the left button is a finger, the right one a second finger that stands still,
    // Escape is the back key.
    static WindowEvents poll(InputQueue& input, const View& view);
    // The same, but sleeps until something happens.
    static WindowEvents wait(InputQueue& input, const View& view);
};

}  // namespace engine
