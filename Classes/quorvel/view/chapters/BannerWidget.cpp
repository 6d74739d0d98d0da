/*
 * A strip that drags its parent, the sliding panel, up and down with the finger. Touches reach
 * moveTo() as differences from the last position, and the panel is kept between one banner height
 * below zero and the height of the safe area at the top. The other ways to move the panel act on
 * the parent as well, so without a parent they do nothing.
 */
#include "quorvel/view/chapters/BannerWidget.h"

#include "common/view/buttons/ExtrudedButton.h"
#include "common/view/buttons/PlainButtons.h"
#include "engine/input/InputDispatcher.h"
#include "muvex/utils/ContentLoader.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/view/widgets/Button.h"
#include "quorvel/model/color/ColorPaletteManager.h"

namespace quorvel {

using engine::Node;
using engine::Touch;
using muvex::nodehelper;

bool BannerWidget::init() {
    Node::init();
    height_ = 90;
    const float width = nodehelper::vs.width;
    setContentSize({width, height_});
    // As tall again, and past the notch, so that no gap shows above it while it is down.
    nodehelper::newscale9sprite("small")
        ->size({width, muvex::view::getSafeAreaTopHeight() + 2 * height_})
        ->color(ColorPaletteManager::backgroundDarkColor)
        ->anchor({0.5f, 0})
        ->add(this)
        ->posrparent({0.5f, 0});
    // A black glow behind the strip, 25 units larger on each side and 5 lower, so it reaches 30
    // below the strip but only 20 above.
    nodehelper::newscale9sprite("glow")
        ->size({width + 50, height_ + 50})
        ->color(engine::ColorRgb::BLACK)
        ->zorder(-1)
        ->add(this)
        ->center(this)
        ->addy(-5);
    listenToDrags();
    return true;
}

void BannerWidget::listenToDrags() {
    auto* listener = engine::TouchListener::create();
    // Returning true claims the touch, without which no moves would follow. The starting point is
    // noted so that the first move doesn't make the panel jump.
    listener->onTouchBegan = [this](Touch* touch, engine::Event*) {
        lastTouch_ = touch->getLocation();
        return true;
    };
    listener->onTouchMoved = [this](Touch* touch, engine::Event*) { moveTo(touch->getLocation()); };
    // The end of a touch counts as a last move, so the final bit of the way isn't lost.
    listener->onTouchEnded = listener->onTouchMoved;
    engine::InputDispatcher::get().add(listener, this);
}

void BannerWidget::moveTo(const engine::Vec2& touch) {
    const float by = touch.y - lastTouch_.y;
    lastTouch_ = touch;
    Node* panel = getParent();
    if (!panel) return;

    // One that was put further away by its owner stays there until a finger brings it back.
    const float y = panel->getPositionY();
    // Each direction checks only its own limit. With a safe area of 44 and a panel at 0, a finger
    // going up by 60 stops it at 44, and one going down by 200 stops it at -90. A panel at 300
    // ignores a move up, but goes to 290 when the finger goes down by 10.
    const float highest = muvex::view::getSafeAreaTopHeight();
    if (by > 0 && y < highest) panel->setPositionY(std::min(y + by, highest));
    if (by < 0 && y > -height_) panel->setPositionY(std::max(y + by, -height_));
}

// Unlike moveTo(), this brings the panel back into range at once, from either side.
void BannerWidget::capPosition() {
    Node* panel = getParent();
    if (!panel) return;
    panel->setPositionY(std::clamp(panel->getPositionY(), -height_, muvex::view::getSafeAreaTopHeight()));
}

// Slides to 0 within half a second, keeping x. This is where the strip is just above the panel's
// lowered place, not the upper limit for a finger.
void BannerWidget::hide() {
    if (Node* panel = getParent()) {
        muvex::actionhelper::newaction()->moveto(0.5f, {panel->getPositionX(), 0})->run(panel);
    }
}

muvex::SimpleButton* BannerWidget::addButton(const std::string& file) {
    auto* button = engine::autoreleased(new muvex::SimpleButton);
    muvex::ContentLoader::init(button, file);
    // Anchored at its left middle, 10 units from the edge and halfway up the strip. The strip
    // becomes its parent, and the caller gets the pointer only to set it up further.
    nodehelper::set(button)->anchor({0, 0.5f})->pos({10, height_ / 2})->add(this);
    return button;
}

Node* BannerWidget::createButton(const std::string& image, const std::string& pressedImage, const std::string& icon,
                                 std::function<void()> onClick) {
    Node* button =
        common::ExtrudedButton::create({image, pressedImage, icon, 25}, {std::move(onClick), {70, 138, 219}});
    // Only x is set; the caller adds the button to a parent and chooses the height.
    button->setPositionX(30);
    return button;
}

Node* BannerWidget::createButton(const std::string& image, const std::string& icon, std::function<void()> onClick) {
    return common::createPaleButton(image, icon, std::move(onClick));
}

}  // namespace quorvel
