/*
 * Shows the time left as a strip clipped to the frame's outline, with the score above it. The bar
 * starts full, drain() empties it, and chips thrown through the base class fill it again. When
 * little is left it beats and ticks until it is refilled or empty.
 */
#include "yabbel/view/hud/TimeBar.h"

#include "muvex/audio/audiohelper.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "yabbel/view/Words.h"

namespace yabbel {

using engine::Vec2;
using muvex::actionhelper;
using muvex::labelhelper;
using muvex::nodehelper;
using muvex::spritehelper;

TimeBar* TimeBar::create(const engine::Size& layerSize, const Palette& palette) {
    auto* bar = engine::autoreleased(new TimeBar(layerSize, palette));
    bar->build();
    return bar;
}

void TimeBar::build() {
    setName("timeBar");
    const auto newFrame = [this] {
        return spritehelper::newsprite("endlessBar.png")->stw(0.6f * getContentSize().width);
    };
    // It beats around the bar's middle.
    constexpr Vec2 MIDDLE(0.5f, 0.825f);
    // The body has this node's size, and its anchor lies on the same point of the parent.
    // Positions therefore agree in both while it is unscaled, and `start` serves for either.
    body_ =
        nodehelper::set(Node::create())->size(getContentSize())->anchor(MIDDLE)->add(this)->posrparent(MIDDLE)->get();
    Node* frame = newFrame()->add(body_)->posrparent(MIDDLE)->get();
    const engine::Size size = nodehelper::getscaledsize(frame);
    const Vec2 start = frame->getPosition() - Vec2(size.width / 2, 0);

    // The same picture as the frame serves as the stencil, so the plain strip takes on its shape.
    Node* stencil = newFrame()->pos(Vec2(size) / 2)->get();
    Node* clip = muvex::clipperhelper::newclip()->stencil(stencil)->alphathreshold(0.8f)->get();
    nodehelper::set(clip)->size(size)->anchor({0, 0.5f})->pos(start)->add(body_);
    nodehelper* strip = spritehelper::newsprite("bar.png")->scaleXToWidth(size.width)->scaleYToHeight(size.height);
    setStrip(strip->anchor({0, 0.5f})->add(clip)->posrparent({0, 0.5f})->get(), start, 1);

    score_ = labelhelper::color(ink_)->newlabel(30, "0")->get();
    nodehelper::set(score_)->name("endlessScore")->add(this)->offsetfrom(frame, {0, 10}, {0, 1});
}

void TimeBar::showRules(float boardBottom) {
    ChipBar::showRules(getDialogText("endless-mode-message"), ink_, boardBottom, 4);
}

void TimeBar::drain(float amount) {
    addFill(-amount);
    const bool beats = getFill() > 0 && getFill() < 0.2f;
    // Acts on a change alone; otherwise each call would start the beat afresh.
    if (beats == std::exchange(beats_, beats)) return;

    // Stopping may catch the body in mid-beat, so its scale is put back.
    nodehelper::set(body_)->stopallactions()->scale(1);
    if (!beats) return;
    const auto tick = [] { muvex::audiohelper::play("audio/tap.mp3", false, true)->volume(0.5f); };
    // One round takes 0.1 + 0.2 + 0.2 = 0.5 seconds, which makes two ticks a second.
    auto* beat = actionhelper::newaction()->forever()->sequence()->func(tick)->scaleto(0.1f, 1.05f)->easesineout();
    beat->scaleto(0.2f, 1)->easesineinout()->delay(0.2f)->end()->end()->run(body_);
}

void TimeBar::showScore(int score) {
    score_->setString(std::to_string(score));
    // A score that follows quickly cuts the last pop short and starts from the same size and
    // colour.
    nodehelper::set(score_)->stopallactions()->scale(1.25f)->color(color_);
    actionhelper::newaction()->spawn()->scaleto(0.25f, 1)->tintto(0.25f, ink_)->end()->run(score_);
}

}  // namespace yabbel
