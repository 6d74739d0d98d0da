/*
 * Sets up a bar that waits, hidden, below the screen, with its shown place at the foot of the safe
 * area; the sliding is left to the base class.
 */
#include "wistomere/view/story/BottomPanel.h"

#include "common/view/buttons/PlainButtons.h"
#include "wistomere/model/Builders.h"

namespace wistomere {

BottomPanel* BottomPanel::create(float height) {
    auto* panel = engine::autoreleased(new BottomPanel);
    panel->init();
    panel->visiblePosition_ = {visibleRect().origin.x, safeRect().origin.y};
    panel->setContentSize({visibleWidth(), height});
    // The hidden position depends on the height, so the size is set before it.
    nodehelper::set(panel)->pos(panel->getHiddenPosition())->visible(false);
    return panel;
}

Node* BottomPanel::createButton(const std::string& image, const std::string& icon, std::function<void()> onClick) {
    return common::createPaleButton(image, icon, std::move(onClick));
}

Vec2 BottomPanel::getHiddenPosition() const {
    return {visiblePosition_.x, visibleRect().origin.y - getContentSize().height};
}

}  // namespace wistomere
