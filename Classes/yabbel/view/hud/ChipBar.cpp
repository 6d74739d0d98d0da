/*
 * Keeps a fill between 0 and 1 and shows it as the horizontal scale of a strip. A subclass hands
 * the strip over through setStrip(), which has to come before anything else that changes or
 * measures the fill. Chips are children known by their name, and each carries its worth in the
 * last step of its flight.
 */
#include "yabbel/view/hud/ChipBar.h"

#include "engine/base/Random.h"
#include "engine/scene/Label.h"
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
    // The strip arrives scaled to its full width, so this scale stands for a fill of 1. At a full
    // scale of 4, a fill of 0.25 gives 1.
    fullScale_ = strip->getScaleX();
    strip->setColor(color_);
    addFill(fill);
}

void ChipBar::addFill(float amount) {
    fill_ = std::clamp(fill_ + amount, 0.0f, 1.0f);
    strip_->setScaleX(fill_ * fullScale_);
}

engine::Vec2 ChipBar::getStripEnd() const { return start_ + Vec2(muvex::nodehelper::width(strip_), 0); }

void ChipBar::showRules(const std::string& words, const engine::ColorRgb& ink, float boardBottom, float seconds) {
    Node* rules =
        muvex::labelhelper::color(ink)->newlabel(14, words)->maxLineWidth(0.8f * getContentSize().width)->get();
    muvex::nodehelper::set(rules)->opacity(0)->add(this)->posrparent({0.5f, 0.35f});
    const float height = muvex::nodehelper::height(rules);
    // Long text moves down to clear the board: with the board's bottom at 150 and a height of 40,
    // the middle lies at 126 at most.
    rules->setPositionY(std::min(rules->getPositionY(), boardBottom - 4 - height / 2));
    auto* steps = muvex::actionhelper::newaction()->sequence()->fadein(0.5f)->delay(seconds)->fadeout(0.25f);
    steps->removeself()->end()->run(rules);
}

void ChipBar::throwChip(const Vec2& from, float worth) {
    Node* chip =
        muvex::spritehelper::newsprite("circle.png")->stw(uniformFloat(8, 20))->pos(from)->zorder(-1)->add(this)->get();
    chip->setName("chip");
    const float seconds = uniformFloat(0.5f, 1);
    const Vec2 swerve(uniformFloat(20, 30), 0);
    // Aims just inside the filled part as it is at the throw; later changes don't bend the flight.
    const Vec2 goal = start_ + Vec2(0.9f * muvex::nodehelper::width(strip_), 0);

    auto* flight = muvex::actionhelper::newaction()->sequence()->spawn();
    flight->moveby(seconds, goal - from)->easesineout();
    // The swerve goes out and back by the same amount, so the chip still lands on its goal.
    flight->sequence()->moveby(seconds / 2, swerve)->easesineout()->moveby(seconds / 2, -swerve)->easesinein()->end();
    flight->scaleby(seconds, 0.5f)->easeexpout()->tintto(0.8f * seconds, color_)->easecubicout()->end();
    flight->func([this, worth] { addFill(worth); })->removeself()->end()->run(chip);
}

void ChipBar::dropChips() {
    constexpr float SECONDS = 0.25f;
    for (Node* chip : getChildren()) {
        if (chip->getName() != "chip") continue;
        // This also cancels the step that would have added the chip's worth.
        chip->stopAllActions();
        auto* fall = muvex::actionhelper::newaction()->sequence()->spawn()->fadeout(SECONDS);
        fall->moveby(SECONDS, Vec2(0, -60))->easesinein()->end()->removeself()->end()->run(chip);
    }
}

}  // namespace yabbel
