#pragma once

#include "common/scene/Scene.h"
#include "engine/scene/Node.h"

#include <functional>
#include <string>

namespace quorvel {

// The puzzle's kinds of button, and the sparkle on some of them.
class Buttons {
public:
    using Callback = std::function<void()>;

    static constexpr engine::ColorRgb AGREE_COLOR{0x75, 0xAE, 0x63};
    static constexpr engine::ColorRgb REFUSE_COLOR{0xE0, 0x61, 0x86};
    static engine::ColorRgb usualColor();

    static engine::Node* createExcrudedButton(const std::string& image, const std::string& extrusionImage,
                                              const std::string& icon, Callback onClick, bool disableOnClick,
                                              float iconSize, int color);
    // A plain box of a button.
    static engine::Node* createExcrudedButton(const engine::Size& size, const engine::ColorRgb& color, Callback onClick,
                                              bool disableOnClick);
    // From pictures of a scene file whose sprites are in place already. Top and highlight may be null.
    static engine::Node* createSceneButton(common::Image* top, common::Image* face, common::Image* shadow,
                                           common::Image* highlight, const std::string& text, engine::Node* parent,
                                           Callback onClick, bool disableOnClick);
    static void addSparkleEffect(engine::Node* node, bool forever);
};

}  // namespace quorvel
