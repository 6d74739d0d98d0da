/*
 * Slides a panel towards the last state asked for, one slide at a time.
 */
#include "common/view/screens/SlidingPanel.h"

#include "muvex/utils/render/ActionUtils.h"

namespace common {

void SlidingPanel::setPanelVisible(bool visible) {
    wanted_ = visible;
    tryRefreshState();
}

void SlidingPanel::tryRefreshState() {
    if (sliding_ || wanted_ == isVisible()) return;
    sliding_ = true;

    auto* slide = muvex::actionhelper::newaction()->sequence();
    if (wanted_) {
        slide->show()->moveto(0.5f, visiblePosition_)->ease(arrival_);
    } else {
        slide->moveto(0.5f, getHiddenPosition())->easesinein()->hide();
    }
    const auto arrive = [this] {
        // Cleared before the call, which would otherwise return at once and leave a wish made
        // during the slide undone.
        sliding_ = false;
        tryRefreshState();
    };
    slide->func(arrive)->end()->run(this);
}

// Whoever takes the panel off the stage ends its slide.
void SlidingPanel::cleanup() {
    Node::cleanup();
    // A slide that was cut short never reaches its last step, and the flag would block later ones.
    sliding_ = false;
}

}  // namespace common
