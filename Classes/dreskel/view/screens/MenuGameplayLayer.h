#pragma once

#include "muvex/view/Layer.h"

namespace dreskel {

// The title, with the ways to the stages, the animals, the settings and straight into a race.
class MenuGameplayLayer : public muvex::GameplayLayer {
public:
    static MenuGameplayLayer* create();
    bool init() override;

    void hideAndShowMenu();  // fades it away

private:
    void addScenery();
};

}  // namespace dreskel
