#pragma once

#include "kavotrine/view/screens/MenuGameplayLayer.h"

namespace kavotrine {

// The menu with two more pages: the worlds, and the settings.
class HelpIntroLayer : public MenuGameplayLayer {
public:
    static HelpIntroLayer* create(std::function<void()> onPlay);
};

}  // namespace kavotrine
