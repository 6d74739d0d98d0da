#pragma once

#include "muvex/view/widgets/Widget.h"

namespace quorvel {

// A panel that hangs from the top of the screen, swaying a little. With a handle only its edge shows until the player
// pulls it down.
class PowerupWidget : public muvex::Widget {
public:
    bool init() override { return true; }
    void rollin(bool withHandle);

private:
    void addHandle();
};

}  // namespace quorvel
