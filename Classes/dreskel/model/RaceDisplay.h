#pragma once

#include "muvex/model/core/vars/Range.h"
#include "muvex/model/state/GameplaySession.h"
#include "muvex/view/GameplayScene.h"

#include <string>

namespace dreskel {

class Player;

// All that the level asks of the screen while it is built.
class RaceDisplay {
public:
    static constexpr const char* DUSK = "Gameplay/Backgrounds/bg000.png";

    static RaceDisplay* current() {
        return dynamic_cast<RaceDisplay*>(muvex::GameplaySession::getInstance()->getScene());
    }

    virtual void showSky(const std::string& picture) = 0;
    virtual void setTotalLapCount(int laps) = 0;
    // `track`: from the island's left end to its right end. `width`: the share of the screen for one lap.
    virtual void createProgressBar(Player* player, const muvex::Range<float>& track, float width) = 0;

protected:
    ~RaceDisplay() = default;
};

}  // namespace dreskel
