#pragma once

#include "muvex/model/core/vars/Range.h"

#include <string>

namespace dreskel {

class Player;

// All that the level asks of the screen.
class Display {
public:
    static constexpr const char* DUSK = "Gameplay/Backgrounds/bg000.png";

    virtual void showSky(const std::string& picture) = 0;
    virtual void setTotalLapCount(int laps) = 0;
    // `track`: from the island's left end to its right end. `width`: the share of the screen for one lap.
    virtual void createProgressBar(Player* player, const muvex::Range<float>& track, float width) = 0;

    virtual void showHand(bool shown) = 0;  // it holds a finger on the screen, as the player should

protected:
    ~Display() = default;
};

}  // namespace dreskel
