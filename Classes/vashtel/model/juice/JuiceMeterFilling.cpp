/*
 * Draws a block of colour that stands on the node's origin and drains it by scaling the node's
 * height, so the top sinks while the foot stays put.
 */
#include "vashtel/model/juice/JuiceMeterFilling.h"

#include "engine/scene/DrawNode.h"

namespace vashtel {

JuiceMeterFilling* JuiceMeterFilling::create(const engine::Size& size, float value, Candy::Color color) {
    auto* filling = engine::autoreleased(new JuiceMeterFilling);
    filling->init();
    filling->createFillingSprite(size, value, color);
    return filling;
}

void JuiceMeterFilling::createFillingSprite(const engine::Size& size, float value, Candy::Color color) {
    removeAllChildren();
    // Otherwise a refilled layer would keep the scale it was drained to.
    setScaleY(1);
    color_ = color;
    maxValue_ = value_ = value;
    auto* juice = engine::DrawNode::create();
    juice->drawSolidRect({-size.width / 2, 0}, {size.width / 2, size.height},
                         engine::ColorRgbaF(Candy::getColorRgb(color)));
    addChild(juice);
}

float JuiceMeterFilling::shred(float amount) {
    const float spare = std::max(amount - value_, 0.0f);
    value_ = std::max(value_ - amount, 0.0f);
    setScaleY(value_ / maxValue_);
    return spare;
}

}  // namespace vashtel
