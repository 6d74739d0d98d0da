/*
 * Lays out the title screen from a table, in which an entry gives an icon, its width, its place
 * and the Flow method that a click calls. init() sizes the layer first, since the scenery and the
 * buttons are placed by fractions of it.
 */
#include "dreskel/view/screens/MenuGameplayLayer.h"

#include "dreskel/view/Flow.h"
#include "dreskel/view/screens/Overlays.h"
#include "muvex/utils/render/spritehelper.h"

namespace dreskel {

using namespace muvex;

namespace {

struct MenuButton {
    const char* icon;
    float width;
    engine::Vec2 place;  // fractions of the screen
    // Null where a button leads nowhere: it is still drawn, but gets an empty callback.
    void (Flow::*leadsTo)();
};

constexpr MenuButton MENU_BUTTONS[] = {
    {"play", 80, {0.5f, 0.5f}, &Flow::showStageSelectLayer},
    {"rate", 45, {0.3f, 0.1f}, nullptr},
    {"game_center", 45, {0.433f, 0.1f}, nullptr},
    {"fb", 45, {0.566f, 0.1f}, &Flow::showTransitionToGameplay},
    {"twitter", 45, {0.7f, 0.1f}, nullptr},
    {"animals", 45, {0.1f, 0.1f}, &Flow::showCharacterSelection},
    {"settings", 45, {0.9f, 0.85f}, &Flow::showSettings},
};

constexpr float COIN_COUNTER_DEPTH = 46;  // units from the top of the screen

}  // namespace

MenuGameplayLayer* MenuGameplayLayer::create() {
    auto* menu = new MenuGameplayLayer;
    return engine::created(menu, menu->init());
}

bool MenuGameplayLayer::init() {
    GameplayLayer::init();
    setName("menu");
    overlays::fillScreen(this, 1);
    addScenery();

    const float ceiling = getContentSize().height - COIN_COUNTER_DEPTH;
    for (const MenuButton& button : MENU_BUTTONS) {
        engine::Vec2 position = overlays::placeIn(this, button.place.x, button.place.y);
        // Icons are taken as square, and keep clear of the foot and the coin counter. At a height
        // of 320 the ceiling is 274, so the settings button moves from 272 down to 251.5.
        position.y = std::clamp(position.y, button.width / 2, ceiling - button.width / 2);
        std::function<void()> onClick;
        if (button.leadsTo) onClick = [leadsTo = button.leadsTo] { (flow()->*leadsTo)(); };
        overlays::makeButton(overlays::addIcon(this, button.icon, button.width, position), onClick);
    }
    return true;
}

void MenuGameplayLayer::addScenery() {
    const float scale = overlays::shrinkage();  // or the title would lie on the play button
    auto* meadow = spritehelper::newsprite("menu/meadow.png")->anchor({0.5f, 1})->scale(scale)->add(this);
    // The anchor is the top edge, so 200 scaled units of the meadow show above the foot.
    meadow->posrparent({0.5f, 0})->addy(200 * scale);
    spritehelper::newsprite("menu/title.png")->scale(scale)->add(this)->posrparent({0.5f, 0.8f});
}

void MenuGameplayLayer::hideAndShowMenu() { overlays::fadeAway(this); }

}  // namespace dreskel
