#include "yabbel/view/hud/ChipBar.h"

#include "engine/base/Random.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace yabbel {

using engine::uniformFloat;
using engine::Vec2;

ChipBar::ChipBar(const engine::Size& layerSize, const engine::ColorRgb& color) : color_(color) {
    setContentSize(layerSize);
}

void ChipBar::setStrip(Node* strip, const Vec2& start, float fill) {
    strip_ = strip;
    start_ = start;
    fullScale_ = strip->getScaleX();
    strip->setColor(color_);
    addFill(fill);
}

void ChipBar::addFill(float amount) {
    fill_ = std::clamp(fill_ + amount, 0.0f, 1.0f);
    strip_->setScaleX(fill_ * fullScale_);
}

void ChipBar::throwChip(const Vec2& from, float worth) {
    Node* chip =
        muvex::spritehelper::newsprite("circle.png")->stw(uniformFloat(8, 20))->pos(from)->zorder(-1)->add(this)->get();
    const float seconds = uniformFloat(0.5f, 1);
    const Vec2 swerve(uniformFloat(20, 30), 0);
    const Vec2 goal = start_ + Vec2(0.9f * muvex::nodehelper::width(strip_), 0);

    auto* flight = muvex::actionhelper::newaction()->sequence()->spawn();
    flight->moveby(seconds, goal - from)->easesineout();
    flight->sequence()->moveby(seconds / 2, swerve)->easesineout()->moveby(seconds / 2, -swerve)->easesinein()->end();
    flight->scaleby(seconds, 0.5f)->easeexpout()->tintto(0.8f * seconds, color_)->easecubicout()->end();
    flight->func([this, worth] { addFill(worth); })->removeself()->end()->run(chip);
}

}  // namespace yabbel
