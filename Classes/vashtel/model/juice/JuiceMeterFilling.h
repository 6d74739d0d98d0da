#pragma once

#include "engine/scene/Sprite.h"
#include "vashtel/model/planets/Candy.h"

namespace vashtel {

// One coloured layer of the juice meter. It stands on its position.
class JuiceMeterFilling : public engine::Sprite {
public:
    static JuiceMeterFilling* create(const engine::Size& size, float value, Candy::Color color);
    virtual void createFillingSprite(const engine::Size& size, float value, Candy::Color color);  // full again

    Candy::Color getCandyColor() const { return color_; }
    float getValue() const { return value_; }
    float shred(float amount);  // gives what was too much

private:
    Candy::Color color_ = Candy::Color::Green;
    float maxValue_ = 1;
    float value_ = 1;
};

}  // namespace vashtel
