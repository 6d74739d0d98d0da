#pragma once

#include "vashtel/view/menu/SettingsWidget.h"

#include <vector>

namespace vashtel {

// A screen with round buttons and the settings, over a game that stands still: the pause and the menu.
class VSHGameplayLayer : public engine::Layer {
public:
    virtual bool onBackButton() { return false; }  // only its buttons lead on

protected:
    // Takes no more touches, spins the buttons away one after another and then those of the settings, fades, calls,
    // and goes. Gives the seconds until it fades.
    float leave(std::vector<Node*> buttons, std::function<void()> then);

    muvex::AtomicRef<SettingsWidget*> settingsWidget_ = SettingsWidget::create();
};

}  // namespace vashtel
