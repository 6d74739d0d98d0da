/*
 * Holds what the screens over the game share: the dim, captions, buttons named after their
 * pictures, and the way out. The buttons only run the callback they were given; the screens built
 * on this class route theirs through dismiss(). That blocks further input, fades the overlay,
 * takes it off the stage and only then calls back. `leaving_` is set there and never reset, so an
 * overlay can be dismissed only once.
 */
#include "wires/view/screens/Overlay.h"

#include "common/view/OnStage.h"
#include "common/view/screens/Backdrops.h"
#include "muvex/controller/input/BackKey.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/labelhelper.h"
#include "wires/model/Running.h"
#include "wires/model/Settings.h"

namespace wires {

using engine::Node;
using muvex::actionhelper;
using muvex::nodehelper;
using muvex::VisibleRect;

namespace {

// Squashes at a press: at scale 0.5 it jumps to 0.54 wide and 0.4 high, then springs back to 0.5,
// a little beyond it on the way.
struct SoftButton : muvex::SimpleButton {
    void popOut() override {
        const float scale = getScale();
        setScale(1.08f * scale, 0.8f * scale);
        actionhelper::newaction()->scaleto(0.2f, scale)->easebackout()->run(this);
    }
};

}  // namespace

Node* addDim(Node* layer, float alpha) {
    return nodehelper::set(common::addBackdrop(layer, {0, 0, 0, 255}))->opacity(alpha)->get();
}

// The width is fitted to the text given here. Whoever changes the text later must fit it again, as
// GameOverGameplayLayer::showHint does.
engine::Label* addCaption(Node* parent, int fontSize, const std::string& text) {
    engine::Label* label = muvex::labelhelper::newlabel(fontSize, text)->enableShadow()->get();
    nodehelper::set(label)->scaleToMaxWidth(0.95f * nodehelper::vs.width)->add(parent);
    return label;
}

bool Overlay::init() {
    GameplayLayer::init();
    // dismiss() fades only the overlay itself. Without this its buttons and captions would stay
    // fully visible until the end.
    setCascadeOpacityEnabled(true);
    return true;
}

muvex::Button* Overlay::addPictureButton(const std::string& picture, float width, std::function<void()> onClick) {
    return addPictureButton(engine::autoreleased(new muvex::SimpleButton), picture, width, std::move(onClick));
}

muvex::Button* Overlay::addPictureButton(muvex::Button* button, const std::string& picture, float width,
                                         std::function<void()> onClick) {
    // The name is the part before the first dot: "playButton.png" becomes "playButton".
    nodehelper::set(button)->init(picture)->name(picture.substr(0, picture.find('.')))->stw(width);
    button->setCallback(std::move(onClick));
    return addButton(button);
}

muvex::Button* Overlay::addPlayButton(std::function<void()> onClick) {
    muvex::Button* button = running::settings().screens.playButtonGives ? new SoftButton : new muvex::SimpleButton;
    addPictureButton(engine::autoreleased(button), "playButton.png", 0.65f * nodehelper::vs.width, std::move(onClick));
    button->setPosition(VisibleRect::center());
    return button;
}

muvex::Button* Overlay::addMenuButton(float aboveBottom, std::function<void()> onClick) {
    // The picture comes from the settings, and so does the button's name.
    muvex::Button* button =
        addPictureButton(running::settings().screens.menuButton, 0.15f * nodehelper::vs.width, std::move(onClick));
    button->setPosition(VisibleRect::rightBottom() + engine::Vec2(-40, aboveBottom));
    button->setRadiusScale(1.5f);
    return button;
}

void Overlay::dismiss(std::function<void()> then, bool flash) {
    // A second press, or the back key during the fade, ends here, so just one callback runs and
    // only once.
    if (std::exchange(leaving_, true)) return;
    common::stopInput(this);
    stopAllActions();  // it may still be fading in
    // In one step: the callback may swap the clock that this runs on.
    const auto leave = [this, then = std::move(then)] {
        // Leaving the stage can destroy the action that owns this lambda, and `then` with it, so
        // the callback is copied first. keepForFrame() does the same service for the overlay.
        // `then` must not be empty: calling an empty std::function throws.
        const auto next = then;
        engine::keepForFrame(this);
        removeFromParent();
        next();
    };
    actionhelper::newaction()->sequence()->fadeout(0.25f)->easesinein()->func(leave)->end()->run(this);
    // The black screen is put beside the overlay, one step higher, and not inside it. So it
    // neither fades nor leaves together with the overlay.
    if (!flash) return;

    // It takes the touches: a pause would leave the screen black.
    Node* black = common::flashBlack(getParent(), getLocalZOrder() + 1);
    nodehelper::set(black)->name(FLASH_NAME)->swallowalltouches();
    muvex::backkey::waits(black);
}

}  // namespace wires
