#pragma once

#include "engine/math/Color.h"
#include "engine/math/Size.h"

#include <functional>
#include <string>

namespace engine {
class Node;
}

namespace common {

// The look of messages at the edge of the screen: a wide button whose ends may have a colour and an icon of their own.
class NotificationBanner {
public:
    struct Look {
        const char* box = "big";  // a nine-slice definition
        int face = 0x5697CE;
        int baseDarkerBy = 80;  // than the face; 0: a soft shadow instead
        engine::ColorRgb text{255, 255, 255};
        float iconMaxHeight = 0;  // as a share of the banner's; 0: no limit
        bool liesOnPlay = false;  // a drag that begins on it reaches what is behind
    };

    // Shares: the end takes one of the width, its icon one of the end.
    struct End {
        float width;
        std::string icon;
        float iconSize;
        engine::ColorRgb color;
    };

    static engine::Size size();

    // Gives the layer its size and puts the button in its middle.
    NotificationBanner(const Look& look, engine::Node* layer, std::function<void()> onClick);

    void addLeftEnd(const End& end) { addEnd(end, false); }
    void addRightEnd(const End& end) { addEnd(end, true); }
    // `middle` is a share of the width, `maxWidth` is in units.
    engine::Node* addText(const std::string& text, float middle, float maxWidth);
    engine::Node* getButton() const { return button_; }

private:
    void addEnd(const End& end, bool right);

    Look look_;
    engine::Node* button_;
};

}  // namespace common
