#pragma once

#include "fennoway/view/screens/Screen.h"

namespace fennoway {

// Asks, over the pause screen, whether the player really wants to give up.
class AbortConfirmation : public Screen {
public:
    static AbortConfirmation* open(const std::function<void(bool yes)>& answer);
};

}  // namespace fennoway
