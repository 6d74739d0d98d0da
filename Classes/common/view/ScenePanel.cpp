/*
 * Builds a panel from the pictures of a layout, shows it over a dim and takes both away again. A
 * panel is first waiting, then ready, then closing. Buttons go through whenReady(), which queues
 * them until becomeReady() runs them: within show() when there is no dim, otherwise in the
 * callback of the fade. close() drops what is still queued, and from then on whenReady() ignores
 * new functions and clicks are passed over.
 */
#include "common/view/ScenePanel.h"

#include "common/view/buttons/PlainButtons.h"
#include "engine/app/Director.h"
#include "muvex/controller/input/BackKey.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "pelkin/LoadingScene.h"

namespace common {

using engine::Node;
using muvex::actionhelper;
using muvex::buttonhelper;
using muvex::nodehelper;

namespace {

constexpr float PANEL_FADE_SECONDS = 0.25f;

}  // namespace

ScenePanel* ScenePanel::create(const std::string& directory, const Settings& settings) {
    auto* panel = autoreleased(new ScenePanel);
    panel->build(directory, settings);
    return panel;
}

void ScenePanel::build(const std::string& directory, const Settings& settings) {
    Layer::init();
    settings_ = settings;
    layout_ = common::Scene::create(directory);
    nodehelper::set(this)->anchor({0, 0})->size(nodehelper::vs)->pos(nodehelper::vo)->zorder(Z_ORDER);
    for (const auto& image : layout_->images) {
        if (image->placeholder && !settings.drawsPlaceholders) continue;
        nodehelper::set(image->createSprite())
            ->name(image->name)
            ->zorder(settings.usesZOrders ? image->zOrder : 0)
            ->add(this);
    }
    if (settings.swallowsTouches) nodehelper::set(this)->swallowtouchesunder(-1);
}

engine::Sprite* ScenePanel::getSprite(const std::string& name) const {
    const Image* image = layout_->getImage(name);
    return image ? image->sprite.get() : nullptr;
}

void ScenePanel::addHeadings(const std::string& title, const std::string& closeHint) {
    Node* background = getSprite("bg");
    if (!background) return;
    const float width = background->getContentSize().width;
    // Sizes and places are shares of the picture's: on a "bg" 500 wide the title may take 400 and
    // the hint 250.
    muvex::labelhelper::color({0x58, 0x59, 0x5B})->newlabel(40, title)->scaleToMaxWidth(0.8f * width);
    muvex::labelhelper::helper()->add(background)->posrparent({0.5f, 0.91f});
    muvex::labelhelper::color({0xA8, 0xA9, 0xAB})->newlabel(25, closeHint)->scaleToMaxWidth(0.5f * width);
    muvex::labelhelper::helper()->add(background)->posrparent({0.5f, 0.06f});
}

void ScenePanel::addButton(Node* node, std::function<void()> onClick) { addButton(node, std::move(onClick), {}); }

void ScenePanel::addButton(Node* node, std::function<void()> onClick, const Button& button) {
    if (!node) return;
    whenReady([this, node = engine::RefPtr<Node>(node), onClick = std::move(onClick), button] {
        buttonhelper::set(node);
        auto* helper = buttonhelper::callback([this, onClick] {
            if (!closing_ && onClick) onClick();
        });
        helper->disableonclick(button.once)->touchareascale(button.touchScale);
        if (button.press == Press::PopOut) helper->setclickanimaction(buttonhelper::popOut);
        // The scale is read when the button becomes ready, so one set between addButton() and that
        // moment still counts.
        if (button.press == Press::Shrink) shrinkWhilePressed(node->getScale());
        helper->registertouch();
    });
}

void ScenePanel::whenReady(std::function<void()> function) {
    if (closing_) return;
    if (ready_) return function();
    onReady_.push_back(std::move(function));
}

void ScenePanel::whenClosed(std::function<void()> function) { onClosed_.push_back(std::move(function)); }

void ScenePanel::show() {
    Node* stage = engine::Director::get().getRunningScene();
    if (!muvex::Assertion::make(stage && !getParent())) return;

    nodehelper::set(this)->add(stage)->cascadeOpacity(true)->opacity(0);
    actionhelper::newaction()->fadein(PANEL_FADE_SECONDS)->run(this);
    if (settings_.rises) {
        // Starts one screen height lower; the move adds the same height, so the panel ends where
        // build() put it.
        nodehelper::set(this)->addy(-nodehelper::vs.height);
        actionhelper::newaction()->moveby(0.5f, engine::Vec2(0, nodehelper::vs.height))->easebackout()->run(this);
    }
    if (settings_.closesOnBackground) {
        muvex::backkey::closes(this, [this] { close(); });
        // The tap has to wait for both this delay and the dim, since closeOnBackground() goes
        // through whenReady() as well.
        auto* wait = actionhelper::newaction()->sequence()->delay(settings_.backgroundDelay);
        wait->func([this] { closeOnBackground(); })->end()->run(this);
    }
    if (settings_.dimAlpha > 0) return showDim();
    becomeReady();
}

void ScenePanel::showDim() {
    // Until the panel answers, the back key must not reach what lies below it.
    Node* holder = nodehelper::set(Node::create())->add(this)->get();
    muvex::backkey::waits(holder);
    whenReady([holder] { holder->removeFromParent(); });

    // The callback holds the panel, because it may come after the panel has closed or left the
    // stage. close() had no handle to cancel then, so the new dim is cleared here.
    const auto onDimmed = [self = engine::RefPtr<ScenePanel>(this)](Node* dim, muvex::Cancellable* handle) {
        self->dim_ = dim;
        self->dimHandle_ = handle;
        if (self->closing_ || !self->getParent()) return self->clearDim();
        self->becomeReady();
    };
    pelkin::LoadingScene::fade(onDimmed, 0, {235, 235, 235, settings_.dimAlpha}, nullptr);
}

void ScenePanel::clearDim() {
    // The order of the tests matters: dim_ is a bare pointer and may only be touched while its
    // handle isn't done.
    if (dimHandle_ && !dimHandle_->isDone() && dim_->isRunning()) dimHandle_->cancel();
}

void ScenePanel::becomeReady() {
    ready_ = true;
    // The list is taken out first, so a function that closes the panel can clear onReady_ without
    // upsetting this loop.
    for (const auto& function : std::exchange(onReady_, {})) function();
}

// When the file is broken any tap closes the panel: the player must not be locked in.
void ScenePanel::closeOnBackground() {
    Node* area = getSprite("bg");
    // The substitute lies at z order -1, behind the pictures, and is as large as the panel.
    if (!area) area = nodehelper::set(Node::create())->size(getContentSize())->zorder(-1)->add(this)->get();
    addButton(area, [this] { close(); }, {Press::Still, true, settings_.backgroundTouchScale});
}

void ScenePanel::close() {
    if (std::exchange(closing_, true)) return;
    // removeFromParent() below may drop the last other reference, and onClosed_ is still read
    // after it.
    engine::keepForFrame(this);
    onReady_.clear();
    clearDim();
    buttonhelper::disableChildButtons(this);
    // Off the stage there is nothing to see fade, so the panel goes at once.
    if (isRunning()) {
        nodehelper::set(this)->cascadeOpacity(true);
        actionhelper::newaction()->sequence()->fadeout(PANEL_FADE_SECONDS)->removeself()->end()->run(this);
    } else {
        removeFromParent();
    }
    for (const auto& function : std::exchange(onClosed_, {})) function();
}

// A dim that stayed behind would take all touches for ever.
void ScenePanel::onExit() {
    clearDim();
    Layer::onExit();
}

}  // namespace common
