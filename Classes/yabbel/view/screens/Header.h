#pragma once

#include "shapes/progress/ModeButton.h"

namespace yabbel {

// The band at the top of the level selection and the completion screen: the way to the endless mode, and the gear.
struct Header {
    shapes::ModeButton modeButton;
    std::function<void()> onSettings;

    void showOn(engine::Node* screen) const;
};

}  // namespace yabbel
