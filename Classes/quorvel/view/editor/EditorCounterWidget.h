#pragma once

#include "engine/scene/Sprite.h"

#include <functional>
#include <string>

namespace engine {
class IntObject;
class Label;
}  // namespace engine

namespace quorvel {

// A number of the level editor, from 0 to 100, with a stepper that counts it down or up.
class EditorCounterWidget : public engine::Sprite {
public:
    using Callback = std::function<void(engine::IntObject* value)>;

    EditorCounterWidget(std::string text, Callback callback);
    bool init() override;

    int getValue() const { return value_; }
    void setValue(int value);  // the callback hears of changes

private:
    const std::string text_;
    const Callback callback_;
    engine::Label* number_ = nullptr;  // a child
    int value_ = 0;
};

}  // namespace quorvel
