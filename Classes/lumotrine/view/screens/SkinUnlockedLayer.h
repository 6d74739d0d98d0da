#pragma once

#include "lumotrine/view/screens/Celebration.h"

namespace lumotrine {

// Presents the doughnut, which is the button, too.
class SkinUnlockedLayer : public Celebration {
public:
    static SkinUnlockedLayer* create(std::function<void()> onContinue);
};

}  // namespace lumotrine
