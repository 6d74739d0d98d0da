/*
 * Places a strip at the upper left of the visible area and works out where it goes when hidden;
 * the sliding itself is left to SlidingPanel. Also makes buttons and the disc behind an icon.
 */
#include "quorvel/view/hud/UiPanel.h"

#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/Running.h"
#include "quorvel/view/buttons/Buttons.h"
#include "quorvel/view/chapters/BannerWidget.h"

namespace quorvel {

using engine::Vec2;
using muvex::nodehelper;

namespace {

constexpr float PANEL_HEIGHT = 40;

}  // namespace

bool UiPanel::init() {
    Node::init();
    setContentSize({nodehelper::vs.width, PANEL_HEIGHT});
    visiblePosition_ = nodehelper::visibler({0, 1}) - Vec2(0, PANEL_HEIGHT);
    setPositionY(visiblePosition_.y + PANEL_HEIGHT);
    return true;
}

void UiPanel::setPanelVisible(bool visible) {
    // Only showing adds it, and before the slide, so that the panel is in the scene when it starts
    // to move.
    if (visible) nodehelper::set(this)->tryadd(running::scene());
    SlidingPanel::setPanelVisible(visible);
}

Vec2 UiPanel::getHiddenPosition() const {
    // Takes the height of the moment, not PANEL_HEIGHT: resting at 440 with height 40 and a safe
    // area of 30, it hides at 510.
    return visiblePosition_ + Vec2(0, getContentSize().height + muvex::view::getSafeAreaTopHeight());
}

engine::Node* UiPanel::createButton(const std::string& image, const std::string& extrusionImage,
                                    const std::string& icon, std::function<void()> onClick) {
    return Buttons::createExcrudedButton(image, extrusionImage, icon, std::move(onClick), true, 30, -1);
}

engine::Node* UiPanel::createButton(const std::string& image, const std::string& icon, std::function<void()> onClick) {
    return BannerWidget::createButton(image, icon, std::move(onClick));
}

void UiPanel::addDiscBehind(engine::Node* icon) {
    muvex::spritehelper::newsprite("smallCircle.png")
        ->name("disc")
        ->zorder(-1)
        ->opacity(0.9f)
        ->add(icon)
        ->stwparentaware(38)
        ->center(icon);
}

}  // namespace quorvel
