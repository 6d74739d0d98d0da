/*
 * Lays the themes out as a grid of swatches and sells a random one of those not yet owned. A tile
 * asks themeshelper about its theme at each tap and keeps no copy of the answer. A purchase runs
 * through the CoinManager, whose event then tells the tile concerned to show its colours. The
 * choice of active themes takes effect when the panel closes.
 */
#include "vashtel/view/shop/ThemePanel.h"

#include "engine/base/Random.h"
#include "vashtel/model/Basics.h"
#include "vashtel/model/Running.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/progress/CoinManager.h"
#include "vashtel/model/sounds/soundhelper.h"
#include "vashtel/model/themes/themeshelper.h"
#include "vashtel/view/Flow.h"
#include "vashtel/view/screens/CircleDimLayer.h"
#include "vashtel/view/shop/ShopButtons.h"
#include "vashtel/view/shop/ThemeSwatch.h"

namespace vashtel {

ThemePanel* ThemePanel::create() {
    constexpr float WIDTH = 0.9f * dress::PAGE_WIDTH;
    // Decides the layout once: without a "Buy" button the panel is 40 lower and its rows are
    // spread wider. Buying the last theme doesn't lay it out again.
    const bool complete = themeshelper::getAllNotBought().empty();
    auto* panel = engine::autoreleased(new ThemePanel);
    panel->initPanel("themePanel", {WIDTH, complete ? 210.0f : 250.0f}, dress::palette().panelColor);
    panel->addHeading("Themes");
    for (int theme = 0; theme < themeshelper::totalThemeCount; ++theme) {
        // Whole-number division fills the columns from the bottom up. Theme 7 is in column 2 and
        // row 1, so its lower edge is at 50 + 55 = 105, or at 18 + 62 = 80 when all are owned.
        const auto column = static_cast<float>(theme / 3), row = static_cast<float>(theme % 3);
        panel->addTile(theme, {20 + column * (WIDTH - 90) / 3, complete ? 18 + row * 62 : 50 + row * 55});
    }
    if (!complete) panel->addBuyButton();
    return panel;
}

Node* ThemePanel::open() {
    rollIn(350, 350, true);
    // Closing draws a palette anew, since the active themes may have changed.
    whenHidden([] {
        themeshelper::setRandomActivePalette();
        flow()->setGameHasEnded(true);
    });
    return takeOverScreen(level::PANEL - 1, CircleDimLayer::themeColor());
}

void ThemePanel::addTile(int theme, const Vec2& corner) {
    const bool bought = themeshelper::isBought(theme);
    ThemeSwatch* tile = ThemeSwatch::create(50, bought ? themeshelper::createPalette(theme) : nullptr);
    nodehelper::set(tile)->name("theme" + std::to_string(theme))->pos(corner)->add(page_);
    if (!bought) spritehelper::newsprite("ui/questionmark.png")->name("question")->stw(15)->add(tile)->center(nullptr);
    Node* check =
        spritehelper::newsprite("ui/checkmark.png")->name("checkmark")->stw(20)->pos({37.5f, 10})->add(tile)->get();
    check->setVisible(themeshelper::isActive(theme));

    auto* button = buttonhelper::set(tile)->callback([theme, check] {
        // Asked at the tap and not taken from above, because the theme may have been bought since
        // the tile was made.
        if (!themeshelper::isBought(theme)) return;
        themeshelper::toggleActive(theme);
        check->setVisible(themeshelper::isActive(theme));
    });
    button->touchareascale(1.05f)->setsfxpath(soundhelper::buttonTapPathId)->registertouch();

    dress::listen(tile, CoinManager::EVENT_THEME_BOUGHT, [theme, tile, check](muvex::Event* event) {
        // Every tile hears of every purchase, and the event's number says which theme it was.
        if (numberOf(event) != theme) return;
        check->setVisible(true);
        tile->show(themeshelper::createPalette(theme));
        tile->removeChildByName("question");
    });
}

void ThemePanel::addBuyButton() {
    CoinManager* purse = running::model()->getCoinManager();
    const std::string offer = "Get one for " + std::to_string(purse->getThemePrice());
    const dress::BoxButton look{.name = "buyThemeButton", .text = offer, .fontSize = 12, .reachDown = 25};
    Node* button = dress::createBoxButton(look, [this, purse] {
        // Read afresh at each tap, so a theme just bought can't be drawn again; with none left
        // there is nothing to pick from.
        const std::vector<int> left = themeshelper::getAllNotBought();
        if (left.empty()) return;
        purse->buyTheme(engine::pickOne(left), false);
        // Found by its name on the page, as the button doesn't exist yet when this closure is
        // made.
        page_->getChildByName("buyThemeButton")->setVisible(!themeshelper::getAllNotBought().empty());
    });
    nodehelper::set(button)->add(page_)->posrparent({0.5f, 0.1f});
    spritehelper::newsprite("collectable.png")->stw(10)->add(button)->posrparent({0.9f, 0.5f});
    nodehelper::set(shop::addCoinWidget(page_))->posrparent({1, 1})->addpos({-30, -17.5f});
}

}  // namespace vashtel
