/*
 * Lays the given pages side by side in a carousel and slides it in over the dimmed game. The pager
 * asks for pages by index, and the matching builder makes each one at the common page size. A tap
 * on the play button hands `onPlay_` to leaveForPlay(), which other screens can use too, as it is
 * static.
 */
#include "wires/view/screens/MenuLayer.h"

#include "muvex/controller/input/BackKey.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/buttonhelper.h"
#include "muvex/utils/render/spritehelper.h"
#include "muvex/view/widgets/DotsWidgets.h"
#include "pelkin/LoadingScene.h"
#include "wires/view/screens/ChallengeLayer.h"
#include "wires/view/screens/ModeSelectionPage.h"
#include "wires/view/screens/Overlay.h"
#include "wires/view/screens/SettingsPage.h"

namespace wires {

using engine::Node;
using engine::Size;
using muvex::nodehelper;

bool MenuLayer::init(std::function<void()> onPlay, std::vector<PageBuilder> pages) {
    Layer::init();
    setName("menu");
    onPlay_ = std::move(onPlay);
    addDim(this, 0.55f);

    const Size screen = nodehelper::vs, pageSize(0.9f * screen.width, screen.height);
    // Read before the vector is moved into the lambda below; after that `pages` is empty.
    const int count = static_cast<int>(pages.size());
    pager_ = muvex::ScrollItemListWidget::createCarousel({screen, pageSize, count}, 1);
    pager_->setItemCreateFunc([pages = std::move(pages), pageSize](int index) { return pages.at(index)(pageSize); });
    if (count > 1) {
        auto* dots = muvex::DotsWidgets::create("dotUnselect.png", "dotSelect.png", 10, 6, count);
        nodehelper::set(dots)->posr({0.5f, 0.1f})->add(this);
        pager_->setIndexListener([dots](int index) { dots->setSelectionIndex(index); });
    }
    // The pager starts with its middle half a screen beyond the right edge and moves left by one
    // screen width. On a screen 400 wide it goes from 600 to 200, the centre.
    nodehelper::set(pager_)->centerAnchor()->posr({1.5f, 0.5f})->add(this);
    pager_->build();
    muvex::actionhelper::newaction()->moveby(0.5f, engine::Vec2(-screen.width, 0))->easeexpout()->run(pager_);
    // The back key turns back to the first page and does nothing when that is already showing. It
    // doesn't close the menu.
    muvex::backkey::closes(this, [this] {
        if (pager_->getCurrentItemIndex() > 0) pager_->autoScrollToPage(0, 0.5f);
    });
    return true;
}

Node* MenuLayer::createPage(const Size& size) {
    return nodehelper::set(Node::create())->zorder(100)->size(size)->anchor({0, 0})->get();
}

void MenuLayer::makePageButton(Node* node, std::function<void()> onTap) {
    muvex::buttonhelper::set(node)
        ->callback(std::move(onTap))
        ->donotswallowtouches()
        ->stopSwallowingOnExit()
        ->setsimplepopout();
}

void MenuLayer::leaveForPlay(Node* screen, std::function<void()> onPlay) {
    pelkin::LoadingScene::leave(screen, std::move(onPlay), 0, {235, 235, 235});
}

Node* MenuLayer::createPlayPage(const Size& size) {
    Node* page = createPage(size);
    Node* play = muvex::spritehelper::newsprite("playButton.png")->name("playButton")->add(page)->get();
    // The page's origin is the middle of the screen, so this puts the button slightly below it.
    nodehelper::set(play)->stw(0.6f * nodehelper::vs.width)->y(-0.05f * size.height);
    // The lambda holds the menu by a plain pointer, so the page must not outlive it. `onPlay_` is
    // copied at the tap and stays set.
    makePageButton(play, [this] { leaveForPlay(this, onPlay_); });
    return page;
}

Node* MenuLayer::createModeSelectionPage(const Size& size) { return ModeSelectionPage::create(size); }

// The menu passes itself along as the parent for the help picture.
Node* MenuLayer::createSettingsPage(const Size& size) { return SettingsPage::create(size, this); }

engine::Layer* MenuLayer::createChallengeLayer(std::function<void()> onPlay) {
    return ChallengeLayer::create(std::move(onPlay));
}

}  // namespace wires
