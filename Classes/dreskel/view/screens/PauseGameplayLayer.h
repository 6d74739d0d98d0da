#pragma once

#include "muvex/view/Layer.h"

namespace dreskel {

// "Paused" over the dimmed race. The pause button doesn't open this but the column of SettingsLayer.
class PauseGameplayLayer : public muvex::GameplayLayer {
public:
    static PauseGameplayLayer* create();
    bool init() override;

    void hideAndShowMenu();  // fades it away
};

}  // namespace dreskel
