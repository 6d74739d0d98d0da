/*
 * Turns a progress into the width of a sprite; initBar() makes bar_ before reloadState(), whose
 * setProgress() already scales it.
 */
#include "dreskel/view/hud/ProgressedBar.h"

#include "muvex/utils/Assertion.h"

namespace dreskel {

void ProgressedBar::initBar() {
    muvex::Assertion::make(!bar_);
    bar_ = engine::Sprite::create();
    reloadState();
}

void ProgressedBar::reloadState() {
    setProgress(1);
    reenable();
}

void ProgressedBar::setProgress(float progress) {
    progress_ = progress;
    updateBar();
}

}  // namespace dreskel
