/*
 * Keeps an amount of energy between 0 and 1 and mirrors it in the height of a filling. Changes go
 * through setProgress(), which clamps them, and a decrement that asks for more than is left also
 * sends the used-up event.
 */
#include "vashtel/view/hud/EasyAdvanceBar.h"

#include "muvex/model/events/EventDispatcher.h"
#include "vashtel/view/Dress.h"

#include <algorithm>

namespace vashtel {

int EasyAdvanceBar::EVENT_EASYADVANCE_USEDUP = muvex::EventDispatcher::registerEventName();

bool EasyAdvanceBar::init() {
    Node::init();
    Node* tube = spritehelper::newsprite("widgets/energyBar.png")->sth(200)->anchor({0, 0.5f})->add(this)->get();
    fill_ =
        spritehelper::newsprite("widgets/energyBarFilling.png")->color(dress::palette().buttonColor)->add(tube)->get();
    // With the anchor at the lower edge, scaling makes the filling grow upwards from the bottom of
    // the tube.
    nodehelper::set(fill_)->center(nullptr)->moveAnchor({0.5f, 0})->sy(0.5f);
    setContentSize(nodehelper::getscaledsize(tube));
    setVisible(false);
    return true;
}

void EasyAdvanceBar::setProgress(float progress) {
    progress_ = std::clamp(progress, 0.0f, 1.0f);
    fill_->setScaleY(progress_);
}

void EasyAdvanceBar::incrementProgress(float amount) { setProgress(progress_ + amount); }

void EasyAdvanceBar::decrementProgress(float amount) {
    if (progress_ <= 0) return;
    // Compared before setProgress() changes progress_. Taking 0.5 from 0.2 leaves 0 and sends the
    // event; further decrements return above, so it isn't repeated while the bar stays empty.
    const bool usedUp = amount > progress_;
    setProgress(progress_ - amount);
    if (usedUp) muvex::EventDispatcher::dispatchEvent(EVENT_EASYADVANCE_USEDUP);
}

}  // namespace vashtel
