#pragma once

#include "engine/scene/Sprite.h"

#include <functional>
#include <string>

namespace quorvel {

// A button of the level editor. It answers as soon as the finger comes down, and is lit for as long as that stays on
// it.
class EditorButtonWidget : public engine::Sprite {
public:
    EditorButtonWidget(std::string text, std::function<void()> callback);
    bool init() override;
    void click() { callback_(); }
    void onClick() { click(); }  // a finger has come down on it
    bool isHighlighted() const { return lit_->isVisible(); }

private:
    void setHighlighted(bool highlighted);

    const std::string text_;
    const std::function<void()> callback_;
    engine::Node* face_ = nullptr;  // children, all three
    engine::Node* lit_ = nullptr;
    engine::Node* title_ = nullptr;
};

}  // namespace quorvel
