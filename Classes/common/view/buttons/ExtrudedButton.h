#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vec2.h"

#include <functional>
#include <string>

namespace engine {
class Sprite;
}

namespace common {

// Buttons that look solid and sink when they are pressed.
class ExtrudedButton {
public:
    struct Settings {
        std::function<void()> onClick;
        engine::ColorRgb color;
        bool disableOnClick = false;  // reacts once
    };

    // A face of one colour on a darker base.
    static engine::Sprite* create(const engine::Size& size, int baseDarkerBy, const Settings& settings);

    // A round picture that changes to a shorter one when pressed, 30 units wide.
    struct Pictures {
        std::string up;
        std::string pressed;
        std::string icon;
        float iconSize = 30;
    };
    static engine::Sprite* create(const Pictures& pictures, const Settings& settings);
};

}  // namespace common
