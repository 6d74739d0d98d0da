/*
 * Builds a track with a number chip at either end and lays the strip of the base class over it.
 * Draining and completing both go through the base's addFill(), which keeps the fill within its
 * limits. Level indices count from 0 and the chips from 1, so index 4 shows 5 and 6.
 */
#include "yabbel/view/hud/LevelBar.h"

#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "yabbel/view/Palette.h"

namespace yabbel {

using muvex::nodehelper;
using muvex::spritehelper;

LevelBar* LevelBar::create(const engine::Size& layerSize, const engine::ColorRgb& color, int levelIndex) {
    auto* bar = engine::autoreleased(new LevelBar(layerSize, color));
    bar->build(levelIndex);
    return bar;
}

void LevelBar::build(int levelIndex) {
    setName("levelBar");
    const float width = 0.5f * getContentSize().width;
    track_ = spritehelper::newsprite("bar.png")->stw(width)->add(this)->posrparent({0.5f, 0.85f})->get();
    // The strip is anchored at its left end, so it starts half a width left of the track's middle.
    const engine::Vec2 start = track_->getPosition() - engine::Vec2(width / 2, 0);
    setStrip(spritehelper::newsprite("bar.png")->stw(width)->anchor({0, 0.5f})->pos(start)->add(this)->get(), start, 0);
    addNumberChip(levelIndex + 1, -1, color_)->setName("thisLevel");
    nextChip_ = addNumberChip(levelIndex + 2, 1, engine::ColorRgb::WHITE);
}

engine::Node* LevelBar::addNumberChip(int number, int side, const engine::ColorRgb& color) {
    Node* chip =
        spritehelper::newsprite("circle.png")->stw(0.12f * getContentSize().width)->color(color)->add(this)->get();
    nodehelper::set(chip)->y(track_)->offsetfromx(track_, -1.5f * side, side);
    const engine::Rect room = nodehelper::getBox(chip->getContentSize(), {0.15f, 0.15f, 0.7f, 0.7f});
    nodehelper* label = muvex::labelhelper::color(inkOn(color, false))->newlabel(32, std::to_string(number));
    label->name("number")->add(chip)->box(room, {0.5f, 0.5f})->addy(-2);  // digits ride high
    return chip;
}

void LevelBar::drain(float amount) {
    constexpr float CRUMB = 0.02f;
    // An empty bar has nothing to lose, and one at FULL or above holds its fill.
    if (getFill() == 0 || getFill() >= FULL) return;
    addFill(-amount);
    drained_ += amount;
    // Small losses add up until they are worth a crumb. With 0.006 a call, the fourth brings the
    // sum to 0.024 and drops one; the count then starts again from 0.
    if (drained_ < CRUMB) return;
    drained_ = 0;

    auto* picture = spritehelper::newsprite("dot32.png")->stw(7)->color(color_);
    engine::Node* fallen = picture->pos(getStripEnd())->zorder(-1)->add(this)->get();
    auto* fall = muvex::actionhelper::newaction()->sequence()->spawn()->fadeout(0.7f)->easesinein();
    fall->moveby(0.7f, engine::Vec2(0, -26))->easesinein()->end()->removeself()->end()->run(fallen);
}

void LevelBar::complete() {
    const auto fillUp = [this] {
        track_->setVisible(false);
        nextChip_->getChildByName("number")->setColor(inkOn(color_, false));
        // The fill is clamped, so adding 1 fills the bar from wherever it stands.
        addFill(1);
    };
    // The chip was scaled to a width, so its resting scale needn't be 1 and the hop is measured
    // against it. Hop and tint run side by side.
    const float rest = nextChip_->getScale();
    muvex::actionhelper::newaction()->sequence()->tintto(0.1f, color_)->func(fillUp)->end()->run(nextChip_);
    auto* hop = muvex::actionhelper::newaction()->sequence()->scaleto(0.12f, 1.2f * rest)->easesineout();
    hop->scaleto(0.2f, rest)->easesineinout()->end()->run(nextChip_);
}

}  // namespace yabbel
