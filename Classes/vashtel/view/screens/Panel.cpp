/*
 * Builds the common frame of the panels: a layer of the shrunk size that rolls in, and on it a
 * page that keeps its full-size coordinates and is scaled to fit. Subclasses put their content on
 * the page, then call rollIn(), which gives the panel its parent, z-order and rollout. Listeners,
 * the dim and the "Back" button all hang on that rollout, so they come after it.
 */
#include "vashtel/view/screens/Panel.h"

#include "common/view/OnStage.h"
#include "common/view/screens/Arrival.h"
#include "muvex/controller/input/BackKey.h"
#include "vashtel/model/sounds/soundhelper.h"
#include "vashtel/view/Running.h"
#include "vashtel/view/VSHGameplayScene.h"
#include "vashtel/view/screens/CircleDimLayer.h"

namespace vashtel {

void Panel::initPanel(const char* name, const Size& size, const engine::ColorRgb& color) {
    Layer::init();
    nodehelper::set(this)->name(name)->size(size * dress::fit())->anchor({0, 0});
    page_ =
        nodehelper::newscale9sprite()->size(size)->color(color)->scale(dress::fit())->add(this)->center(nullptr)->get();
}

void Panel::addHeading(const char* text) {
    dress::addRim(labelhelper::newlabel(16, text)->anchor({-0.1f, 1})->add(page_)->posrparent({0, 0})->getlabel());
}

void Panel::rollIn(float distance, float dragDistance, bool canBeSwiped) {
    // The page keeps its full height while the panel has the shrunk one. With 200 and a fit of 0.8
    // that is (200 - 160) / 2 = 20, so a distance of 300 becomes 280; at a fit of 1 nothing
    // changes.
    const float shrunkBy = (page_->getContentSize().height - getContentSize().height) / 2;
    nodehelper::set(this)->zorder(level::PANEL)->add(running::scene())->centerWithSize(running::scene());
    if (!canBeSwiped) layerhelper::set(this)->disablerollouttouch();
    layerhelper::set(this)->rollout({0, -1}, distance - shrunkBy, dragDistance - shrunkBy, {});
    common::answerAfter(this, 0.5f);
    muvex::backkey::closes(this, [this] { hide(); });
    whenHidden([this] { common::stopInput(this); });
}

void Panel::hide() { layerhelper::set(this)->hiderollout(); }

void Panel::whenHidden(std::function<void()> listener) {
    layerhelper::set(this)->addrolloutlistener(std::move(listener));
}

Node* Panel::takeOverScreen(int dimZ, const engine::ColorRgbaF& dimColor) {
    const muvex::AtomicRef<CircleDimLayer*> dim = CircleDimLayer::create(dimColor);
    running::scene()->addChild(dim, dimZ);
    dim->transitionIn(dress::lastTouch());
    const bool wereHidden = running::scene()->areUiElementsHidden();  // by the pause, which shows them again itself
    running::scene()->setUiElementsHidden(true);
    whenHidden([dim, wereHidden] {
        if (!wereHidden) running::scene()->setUiElementsHidden(false);
        dim->transitionOut(dress::lastTouch());
    });
    return createCloseRolloutButton(this);
}

Node* Panel::createCloseButton(std::function<void()> onClose) {
    Node* button = dress::createBox({.name = "backButton", .text = "Back", .size = {100, 25}, .fontSize = 15});
    nodehelper::set(button)->add(running::scene())->posr({0.1f, 0.1f})->addx(50);
    auto* tap = buttonhelper::set(button)->callback(std::move(onClose))->touchareascale(2);
    tap->setsfxpath(soundhelper::buttonTapPathId)->disableonclick(true)->setsimplepopout();
    return button;
}

Node* Panel::createCloseRolloutButton(engine::Layer* layer) {
    const muvex::AtomicRef<Node*> button = createCloseButton([layer] { layerhelper::set(layer)->hiderollout(); });
    // The z-order is read once, here, so the layer must have its own by now, as rollIn() sees to.
    button->setLocalZOrder(layer->getLocalZOrder() + 1);
    // The button is a child of the scene and wouldn't go with the layer, so it has to be shut off
    // and removed separately.
    layerhelper::set(layer)->addrolloutlistener([button] {
        common::stopInput(button);
        actionhelper::newaction()->sequence()->fadeout(0.2f)->removeself()->end()->run(button);
    });
    return button;
}

}  // namespace vashtel
