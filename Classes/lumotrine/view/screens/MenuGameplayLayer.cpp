/*
 * Puts together the pages of the main menu as a list of builder functions, which the base class
 * receives in init together with the play callback. Both ways to create the menu share the same
 * first pages, and one adds two more behind them. Builders that need the menu are bound to its
 * plain pointer, so they must not be called after it is gone.
 */
#include "lumotrine/view/screens/MenuGameplayLayer.h"

#include "engine/scene/Label.h"
#include "lumotrine/view/screens/BallSelectPage.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace lumotrine {

using engine::Node;
using muvex::nodehelper;

namespace {

engine::Label* addHeading(Node* page, int fontSize, float shadow, const std::string& text) {
    engine::Label* label = muvex::labelhelper::newlabel(fontSize, text)->zorder(100)->add(page)->getlabel();
    // The negative y lets the shadow fall to the lower right.
    label->enableShadow({0, 0, 0, 150}, {shadow, -shadow});
    return label;
}

}  // namespace

MenuGameplayLayer* MenuGameplayLayer::create(std::function<void()> onPlay) {
    auto* menu = engine::autoreleased(new MenuGameplayLayer);
    menu->init(std::move(onPlay), menu->getUsualPages());
    return menu;
}

MenuGameplayLayer* MenuGameplayLayer::createWithOptions(std::function<void()> onPlay) {
    auto* menu = engine::autoreleased(new MenuGameplayLayer);
    // The object exists but isn't initialised yet: init needs the complete list, so the extra
    // pages are added first.
    std::vector<PageBuilder> pages = menu->getUsualPages();
    pages.push_back(std::bind_front(&MenuLayer::createModeSelectionPage, menu));
    pages.push_back(std::bind_front(&MenuLayer::createSettingsPage, menu));
    menu->init(std::move(onPlay), std::move(pages));
    return menu;
}

std::vector<wires::MenuLayer::PageBuilder> MenuGameplayLayer::getUsualPages() {
    // The order matters, as the ball button on the first page scrolls to its target by index.
    return {std::bind_front(&MenuGameplayLayer::createMenuPage, this), createBallSelectPage, createCreditsPage};
}

Node* MenuGameplayLayer::createMenuPage(const engine::Size& size) {
    const engine::Size screen = nodehelper::vs;
    Node* page = createPlayPage(size);
    // Set larger than its 36 points, so that it is still sharp when it fills the width.
    nodehelper::set(addHeading(page, 56, 2 * 56 / 36.0f, "GLENDRAK"))
        ->stw(0.85f * screen.width)
        ->y(size.height / 2 - 100);

    Node* balls = muvex::spritehelper::newsprite("ballSelectButton.png")->name("ballSelectButton")->add(page)->get();
    // Both offsets are fractions of the screen's height: at 480 the button sits 72 to the right
    // and 144 below the origin of the page.
    nodehelper::set(balls)->stw(0.2f * screen.width)->pos(engine::Vec2(0.15f, -0.3f) * screen.height);
    // Index 1 is the ball page, as pages count from 0.
    makePageButton(balls, [this] { getPager()->autoScrollToPage(1, 0.5f); });
    return page;
}

Node* MenuGameplayLayer::createBallSelectPage(const engine::Size& size) { return BallSelectPage::create(size); }

Node* MenuGameplayLayer::createCreditsPage(const engine::Size& size) {
    Node* page = createPage(size);
    engine::Label* credits = addHeading(page, 20, 2, "GAME CREATED BY BREVAN");
    // A longer text is broken into lines, so it stays within 90 % of the screen's width.
    credits->setMaxLineWidth(0.9f * nodehelper::vs.width);
    credits->setPositionY(-0.3f * size.height);
    return page;
}

}  // namespace lumotrine
