/*
 * Sets up a taller panel that slides down from the upper edge, and makes extruded buttons for it.
 */
#include "quorvel/view/hud/TopPanel.h"

#include "common/view/buttons/ExtrudedButton.h"
#include "engine/scene/Sprite.h"
#include "muvex/utils/render/nodehelper.h"

namespace quorvel {

using muvex::nodehelper;

namespace {

constexpr float TOP_PANEL_HEIGHT = 100;

}  // namespace

bool TopPanel::init() {
    UiPanel::init();
    const engine::Vec2 corner = nodehelper::visibler({0, 1}), height(0, TOP_PANEL_HEIGHT);
    // Comes after UiPanel::init(), which sets place and size for its own lower height. With the
    // screen's top at 480 the panel starts at 580, rests at 380 and hides at 480.
    setPanelVisiblePosition(corner - height);
    nodehelper::set(this)->size({nodehelper::vs.width, TOP_PANEL_HEIGHT})->pos(corner + height)->visible(false);
    return true;
}

engine::Vec2 TopPanel::getHiddenPosition() const { return nodehelper::visibler({0, 1}); }

engine::Node* TopPanel::createButton(const std::string& image, const std::string& extrusionImage,
                                     const std::string& icon, std::function<void()> onClick) {
    engine::Node* button =
        common::ExtrudedButton::create({image, extrusionImage, icon, 25}, {std::move(onClick), {32, 180, 194}});
    button->setPositionX(30);
    return button;
}

}  // namespace quorvel
