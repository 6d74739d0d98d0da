#pragma once

#include "engine/math/Color.h"

#include <functional>
#include <string>

namespace engine {
class Node;
}

namespace quorvel {

// The look of messages at the edge of the screen: a wide button whose ends may have a colour and an icon of their own.
class NotificationBanner {
public:
    // Shares: the end takes one of the width, its icon one of the end.
    struct End {
        float width;
        std::string icon;
        float iconSize;
        engine::ColorRgb color;
    };

    // Gives the layer its size and puts the button in its middle.
    static engine::Node* create(engine::Node* layer, std::function<void()> onClick);
    static void addLeftEnd(engine::Node* button, const End& end) { addEnd(button, end, false); }
    static void addRightEnd(engine::Node* button, const End& end) { addEnd(button, end, true); }
    // `middle` is a share of the width, `maxWidth` is in units.
    static engine::Node* addText(engine::Node* button, const std::string& text, float middle, float maxWidth);

private:
    static void addEnd(engine::Node* button, const End& end, bool right);
};

}  // namespace quorvel
