#pragma once

#include "engine/math/Vec2.h"

#include <string>

namespace lumotrine {

// What the model asks of the view and the controller, beyond wires/model/Display.h.
class Display {
public:
    virtual ~Display() = default;

    virtual int levelIndex() = 0;
    virtual void showLevelComplete() = 0;

    virtual void setEnergyLevel(float level) = 0;
    virtual void setFingerVisible(bool visible) = 0;
    virtual void addAffirmationLabel(int points, const engine::Vec2& position) = 0;
    virtual void flash() = 0;
    virtual void endPraise() = 0;  // at once, with the flash
    virtual void showSkinBanner(const std::string& picture) = 0;
};

Display& display();  // which the running model was handed

}  // namespace lumotrine
