#pragma once

#include "dreskel/model/players/Player.h"
#include "dreskel/view/hud/ProgressedBar.h"
#include "muvex/model/core/vars/Range.h"

namespace dreskel {

// A line in a racer's colour that crosses the screen in the course of the race. Its progress counts half laps.
class PlayerProgressBar : public ProgressedBar {
public:
    // `track`: from the island's left end to its right end. `widthFactor`: the share of the screen for one lap.
    PlayerProgressBar(Player* player, const muvex::Range<float>& track, float widthFactor)
        : player_(player), track_(track), widthFactor_(widthFactor) {}
    ~PlayerProgressBar() override;

    void initBar() override;
    void reloadState() override;

private:
    void onTick();

    muvex::AtomicRef<Player*> player_;
    muvex::Range<float> track_;
    float widthFactor_;
    int regionCounter_ = 0;
};

}  // namespace dreskel
