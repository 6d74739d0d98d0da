/*
 * Slides a bar in and out at the bottom edge and copes with changes of mind on the way. `wanted_`
 * holds the latest wish and `animating_` tells that a slide is running; a slide is never broken
 * off, but at its end the wish is compared with what is shown.
 */
#include "wistomere/view/widgets/BottomPanel.h"

#include "wistomere/Builders.h"

namespace wistomere {

BottomPanel* BottomPanel::create(float height) {
    auto* panel = engine::autoreleased(new BottomPanel);
    panel->init();
    panel->visiblePosition_ = {visibleRect().origin.x, safeRect().origin.y};
    panel->setContentSize({visibleWidth(), height});
    // Needs the size set above, as the hidden place lies one height below the screen's edge.
    nodehelper::set(panel)->pos(panel->hiddenPosition())->visible(false);
    return panel;
}

Node* BottomPanel::createButton(const std::string& image, const std::string& icon, std::function<void()> onClick) {
    Node* button = spritehelper::newsprite(image)->color(200, 200, 200)->stw(30)->get();
    spritehelper::newsprite(icon)->add(button)->center(nullptr)->sthparentaware(15)->color(169, 169, 169);
    muvex::buttonhelper::set(button)->callback(std::move(onClick))->touchareascale(1.5f)->setsimplepopout();
    return button;
}

Vec2 BottomPanel::hiddenPosition() const {
    return {visiblePosition_.x, visibleRect().origin.y - getContentSize().height};
}

void BottomPanel::setPanelVisible(bool visible) {
    wanted_ = visible;
    tryRefreshState();
}

void BottomPanel::tryRefreshState() {
    // If a hide is asked for while the bar slides in, it returns here; on arrival the bar is
    // visible but not wanted, and slides out. A hide and a show during one slide cancel out.
    if (animating_ || wanted_ == isVisible()) return;
    animating_ = true;
    // The bar must be visible in both directions; on the way out, hide() comes before the
    // comparison in `arrive`.
    setVisible(true);
    actionhelper* steps = actionhelper::newaction()->sequence();
    if (wanted_) {
        steps->moveto(0.5f, visiblePosition_)->easesineinout();
    } else {
        steps->moveto(0.5f, hiddenPosition())->easesinein()->hide();
    }
    const auto arrive = [this] {
        // Cleared first, or the call below would return at once.
        animating_ = false;
        tryRefreshState();
    };
    steps->func(arrive)->end()->run(this);
}

}  // namespace wistomere
