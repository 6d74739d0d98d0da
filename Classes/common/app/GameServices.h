#pragma once

#include "muvex/audio/AudioManager.h"
#include "muvex/model/events/EventScheduler.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace common {

// What every game uses from its first picture to its last: the paths to its files, boxes, font, clock, event scheduler
// and sounds. When it goes it undoes all that, so that the next game in the same process starts as in a new one.
//
// Make it after the design resolution is chosen: it measures the screen.
class GameServices {
public:
    // A box that keeps its corners at every size.
    struct NineSlice {
        std::string name;  // empty: the default box
        std::string image;
        float insetRatio;
    };

    struct Settings {
        std::vector<std::string> searchPaths = {"normal", "nonspritesheet", "illustrator", "particles"};
        std::string font = {};  // of all labels without one of their own
        // Beside, or in place of, the default box and "very-small", "small" and "big".
        std::vector<NineSlice> nineSlices = {};
        // The phone's services that the game uses.
        bool review = false;
        bool social = false;
        bool ads = false;
    };

    explicit GameServices(const Settings& settings);
    ~GameServices();
    GameServices(const GameServices&) = delete;
    GameServices& operator=(const GameServices&) = delete;

    // For what a game keeps in static members, as its session. Runs when the game ends, the latest first, while the
    // services are still there and after all scheduled calls were dropped. Without a game it does nothing.
    static void atEnd(std::function<void()> undo);

private:
    static GameServices* current;

    std::optional<muvex::EventScheduler> scheduler_;
    muvex::AtomicRef<muvex::AudioManager*> sounds_;
    std::vector<std::function<void()>> atEnd_;
};

}  // namespace common
