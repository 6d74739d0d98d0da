#pragma once

#include "engine/scene/Sprite.h"

#include <functional>
#include <string>

namespace quorvel {

// A button of the level editor. It answers as soon as the finger comes down.
class EditorButtonWidget : public engine::Sprite {
public:
    EditorButtonWidget(std::string text, std::function<void()> callback);
    bool init() override;
    void click() { callback_(); }

private:
    const std::string text_;
    const std::function<void()> callback_;
};

}  // namespace quorvel
