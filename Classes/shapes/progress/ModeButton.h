#pragma once

#include "engine/scene/Node.h"

namespace shapes {

// A bar that drops in at the top and fills with the levels reached. From twenty on it leads to the endless mode.
struct ModeButton {
    static constexpr int LEVELS_TO_OPEN = 20;

    int highestLevelIndex = 0;
    engine::ColorRgb backgroundColor;
    engine::ColorRgb fillColor;
    std::string title;              // once it is open
    std::function<void()> onEnter;  // under the wipe that takes the parent away
    bool fillStartsSlowly = false;
    bool opensNow = false;  // the lock springs off before the player's eyes

    void showOn(engine::Node* parent) const;
};

}  // namespace shapes
