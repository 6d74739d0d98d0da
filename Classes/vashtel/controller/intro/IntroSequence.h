#pragma once

namespace vashtel {

// The start of the game: its pictures load, then "Tap to play" blinks over the world.
class IntroSequence {
public:
    static void start(bool showTutorial);
};

}  // namespace vashtel
