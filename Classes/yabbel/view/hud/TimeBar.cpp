#include "yabbel/view/hud/TimeBar.h"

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
    Node* frame = newFrame()->add(this)->posrparent({0.5f, 0.825f})->get();
    const engine::Size size = nodehelper::getscaledsize(frame);
    const Vec2 start = frame->getPosition() - Vec2(size.width / 2, 0);

    Node* stencil = newFrame()->pos(Vec2(size) / 2)->get();
    Node* clip = muvex::clipperhelper::newclip()->stencil(stencil)->alphathreshold(0.8f)->get();
    nodehelper::set(clip)->size(size)->anchor({0, 0.5f})->pos(start)->add(this);
    nodehelper* strip = spritehelper::newsprite("bar.png")->scaleXToWidth(size.width)->scaleYToHeight(size.height);
    setStrip(strip->anchor({0, 0.5f})->add(clip)->posrparent({0, 0.5f})->get(), start, 1);

    score_ = labelhelper::color(ink_)->newlabel(30, "0")->get();
    nodehelper::set(score_)->name("endlessScore")->add(this)->offsetfrom(frame, {0, 10}, {0, 1});
}

void TimeBar::showRules(float boardBottom) {
    Node* rules = labelhelper::color(ink_)
                      ->newlabel(14, getDialogText("endless-mode-message"))
                      ->maxLineWidth(0.8f * getContentSize().width)
                      ->get();
    nodehelper::set(rules)->opacity(0)->add(this)->posrparent({0.5f, 0.35f});
    rules->setPositionY(std::min(rules->getPositionY(), boardBottom - 4 - nodehelper::height(rules) / 2));
    actionhelper::newaction()->sequence()->fadein(0.5f)->delay(4)->fadeout(0.25f)->removeself()->end()->run(rules);
}

void TimeBar::showScore(int score) {
    score_->setString(std::to_string(score));
    nodehelper::set(score_)->stopallactions()->scale(1.25f)->color(color_);
    actionhelper::newaction()->spawn()->scaleto(0.25f, 1)->tintto(0.25f, ink_)->end()->run(score_);
}

}  // namespace yabbel
