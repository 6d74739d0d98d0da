/*
 * Puts an undo and a hint button on a green bar and passes their taps to the callbacks it was
 * given. The sliding is done by a BottomPanel inside, which has to exist before the buttons, as
 * they are placed by its height. Taps count only while that panel stands still.
 */
#include "wistomere/view/story/SolvingPanel.h"

#include "muvex/controller/input/BackKey.h"
#include "wistomere/model/Builders.h"
#include "wistomere/view/Buttons.h"
#include "wistomere/view/Flow.h"
#include "wistomere/view/story/BottomPanel.h"

namespace wistomere {

SolvingPanel* SolvingPanel::create(std::function<void()> onUndo, std::function<void()> onHint) {
    constexpr int GREEN = 0x74C274, EDGE = 0x4C9A4C;
    auto* bar = engine::autoreleased(new SolvingPanel);
    bar->init();
    bar->setLocalZOrder(10);
    bar->panel_ = BottomPanel::create(30);
    bar->addChild(bar->panel_);
    const Size size = bar->panel_->getContentSize();
    // The green goes on down to the screen's edge: with 34 below the safe area and a bar 30 high,
    // it starts at -34 and is 64 high.
    const float belowSafeArea = safeRect().origin.y - visibleRect().origin.y;
    newRectangle({0, -belowSafeArea, size.width, size.height + belowSafeArea}, GREEN)->add(bar->panel_);
    newRectangle({0, size.height - 2, size.width, 2}, EDGE)->add(bar->panel_);

    // The 55 is half of the hint button's 100 and a margin of 5, as the 30 on the left is half of
    // 50 and 5.
    const float left = safeRect().origin.x - visibleRect().origin.x, right = left + safeRect().size.width - 55;
    muvex::backkey::closes(bar->panel_, [] { flow()->returnToList(); });
    bar->addButton("undo", 50, left + 30, std::move(onUndo));
    bar->addButton("show-hint", 100, right, std::move(onHint));
    return bar;
}

void SolvingPanel::addButton(const char* name, float width, float x, std::function<void()> onClick) {
    Node* button = newPlate({width, 25}, 0xF1F2F2)->pos({x, panel_->getContentSize().height / 2})->add(panel_)->get();
    addCaption(button, stringhelper::get("cliff", name), 12, 0x939598);
    // While the bar slides in, a tap may still be meant for what lay there before.
    makeButton(button, name, [this, onClick = std::move(onClick)] {
        if (panel_->getNumberOfRunningActions() == 0) onClick();
    });
}

void SolvingPanel::setPanelVisible(bool visible) {
    // When the bar is to show, its listeners run again before the slide; until it ends, the check
    // in addButton holds the taps back.
    nodehelper::setPauseListeners(panel_, !visible, true);  // on its way out it hears nothing
    panel_->setPanelVisible(visible);
}

}  // namespace wistomere
