#pragma once

#include "yabbel/view/Palette.h"
#include "yabbel/view/screens/Screen.h"

namespace yabbel {

// Praise on the bare table, the number of the level that is won on an enamel sign, and four of its plaques, dealt anew.
// After half a second a touch leads on.
class LevelCompleteScreen : public Screen {
public:
    static LevelCompleteScreen* create(int levelNumber, const Palette& palette, Action onContinue);

private:
    void addSign(engine::Node* caption, const Palette& palette);
    void dealPlaques(float top, const Palette& palette);
};

}  // namespace yabbel
