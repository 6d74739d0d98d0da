#pragma once

#include "yabbel/view/screens/Screen.h"

namespace yabbel {

// Praise and the number of the level that is won, on the bare table. After half a second a touch leads on.
class LevelCompleteScreen : public Screen {
public:
    static LevelCompleteScreen* create(int levelNumber, const engine::ColorRgb& ink, Action onContinue);
};

}  // namespace yabbel
