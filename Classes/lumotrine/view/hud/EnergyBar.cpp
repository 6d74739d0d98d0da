/*
 * Lays a coloured image over a dark copy of itself and shows the level by the width of the upper
 * one.
 */
#include "lumotrine/view/hud/EnergyBar.h"

#include "lumotrine/view/hud/Image.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/nodehelper.h"

namespace lumotrine {

using muvex::nodehelper;

EnergyBar* EnergyBar::create(const common::LevelFile::Image& drawn) {
    auto* bar = engine::autoreleased(new EnergyBar);
    nodehelper::set(bar)->name("energyBar")->pos(drawn.rect.getCenter())->zorder(500);
    nodehelper::set(Image::create(drawn))->name("bottom")->pos({0, 0})->color(0x000000)->opacity(0.8f)->add(bar);
    bar->top_ = nodehelper::set(Image::create(drawn))->name("top")->pos({0, 0})->add(bar)->moveAnchor({0, 0.5f})->get();
    // The image may come with a scale of its own, which the level multiplies: 0.5 at level 0.4
    // gives 0.2.
    bar->fullScale_ = bar->top_->getScaleX();
    bar->setLevel(1);
    return bar;
}

void EnergyBar::setLevel(float level) {
    constexpr float LOW = 0.4f;
    constexpr int THROB_TAG = 10;
    nodehelper::set(top_)->sx(fullScale_ * level)->color(level > LOW ? 0x00AEEF : 0xE8185D);
    // At exactly 0.4 the bar is red but doesn't throb. The tag keeps frequent calls from starting
    // a throb on top of a running one, and the next throb needs another call.
    if (level >= LOW || getActionByTag(THROB_TAG)) return;
    muvex::actionhelper::newaction()
        ->sequence()
        ->scaleto(0.1f, 1.25f)
        ->scaleto(0.5f, 1)
        ->end()
        ->tag(THROB_TAG)
        ->run(this);
}

}  // namespace lumotrine
