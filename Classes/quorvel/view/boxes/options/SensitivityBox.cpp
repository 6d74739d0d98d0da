/*
 * Opens a panel with a slider for the stored move sensitivity. Each change is saved at once, so
 * closing the panel needs no further step.
 */
#include "quorvel/view/boxes/options/SensitivityBox.h"

#include "engine/ui/Slider.h"
#include "muvex/utils/persistencehelper.h"
#include "muvex/utils/render/nodehelper.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/model/progress/AppSession.h"
#include "quorvel/view/boxes/Panel.h"
#include "quorvel/view/flow/ScreenFlow.h"

namespace quorvel {

using muvex::nodehelper;
using muvex::persistencehelper;

namespace {

constexpr int SLIDER_COLOR = 0x5C707D;

}  // namespace

void SensitivityBox::show() {
    Panel panel("sensitivity");
    if (!panel.mayOpen()) return;
    auto* slider = engine::Slider::create("sliderTrack.png", "progressSliderTrack.png", "sliderThumb.png");
    slider->setPercent(persistencehelper::key(AppSession::MoveSensitivity)->getint());
    // Set after setPercent, so that showing the stored value can't trigger a save. The new value
    // is stored before the board's input is reset, and whatever the reset reads is therefore up to
    // date.
    slider->setOnChanged([](int percent) {
        persistencehelper::key(AppSession::MoveSensitivity)->setint(percent);
        persistencehelper::flush();
        flow::screens()->resetBoardInput();
    });
    // The slider takes 0.8 of the screen's width, inside content that takes 0.9.
    nodehelper::set(slider)->cascadeColor(true)->color(SLIDER_COLOR)->stw(0.8f * nodehelper::vs.width);
    panel.addContent({0.9f * nodehelper::vs.width, 50})->addChild(slider);
    panel.open(muvex::stringhelper::get("paused", "sensitivity"));
}

}  // namespace quorvel
