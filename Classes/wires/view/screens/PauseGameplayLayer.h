#pragma once

#include "wires/view/screens/Overlay.h"

namespace wires {

// Over a run that stands still: go on, or leave for the menu.
class PauseGameplayLayer : public Overlay {
public:
    static PauseGameplayLayer* create(std::function<void()> onResume, std::function<void()> onMenu);

    void hideAndShowMenu() { dismiss(onMenu_); }

private:
    std::function<void()> onMenu_;
};

}  // namespace wires
