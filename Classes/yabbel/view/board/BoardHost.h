#pragma once

#include "yabbel/view/Palette.h"

namespace yabbel {

// All that the board asks of the game around it.
class BoardHost {
public:
    virtual Palette getPalette() const = 0;
    virtual bool isBubblesEnabled() const = 0;  // of praise, at each match
    virtual bool isVibrationEnabled() const = 0;

    virtual void keepWin() = 0;  // of this level, whatever happens before the next screen

    // Each of these ends the level, under a wipe.
    virtual void restartLevel() = 0;
    virtual void leaveForLevelSelection() = 0;
    virtual void finishLevel() = 0;  // it is won

protected:
    ~BoardHost() = default;
};

}  // namespace yabbel
