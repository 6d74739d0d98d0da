#pragma once

#include "engine/math/Color.h"
#include "engine/scene/Sprite.h"

#include <string>

namespace muvex {

// A switch with a sliding knob. It only shows a state: whoever owns it takes the touches and calls setOn().
class CheckBox : public engine::Sprite {
public:
    using Sprite::init;
    virtual bool init(const std::string& trackImage, const std::string& knobImage, const engine::ColorRgb& on,
                      const engine::ColorRgb& off, const engine::ColorRgb& unused, bool isOn);

    void setOn(bool on);
    bool isOn() const { return on_; }
    void refreshState();

private:
    engine::ColorRgb onColor_;
    engine::ColorRgb offColor_;
    float inset_ = 0;                 // of the knob's middle from either end
    engine::Sprite* knob_ = nullptr;  // a child
    bool on_ = false;
};

}  // namespace muvex
