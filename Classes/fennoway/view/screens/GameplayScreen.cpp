#include "fennoway/view/screens/GameplayScreen.h"

#include "fennoway/view/Palette.h"
#include "muvex/utils/render/SpriteUtils.h"

#include <cmath>

namespace fennoway {

GameplayScreen* GameplayScreen::create(const Actions& actions) {
    auto* screen = engine::autoreleased(new GameplayScreen);
    screen->load("gameplayWithAds", {.drawsPlaceholders = false});
    muvex::nodehelper::set(screen)->pos({0, 0})->zorder(1);  // new shapes come down behind it
    screen->addIconButton("helpIcon", -1, actions.help);
    screen->addIconButton("pauseIcon", 1, actions.pause);
    screen->timeLabel_ = screen->addLabelBeside("timeIcon", "time", "3:00");
    if (!screen->timeLabel_) {  // the clock runs on its label, and the game must come to an end
        screen->timeLabel_ = muvex::labelhelper::newlabel(20, "")->getlabel();
        muvex::nodehelper::set(screen->timeLabel_)->visible(false)->add(screen);
    }
    screen->scoreLabel_ = screen->addLabelBeside("starIcon", "score", "0");
    return screen;
}

engine::Rect GameplayScreen::getPlayArea() const {
    const common::Image* area = require("playArea");
    return area ? area->getRect() : muvex::nodehelper::getBox(getContentSize(), {0.1f, 0.02f, 0.8f, 0.88f});
}

// The two stand side by side, so their wide touch areas reach away from each other.
void GameplayScreen::addIconButton(const std::string& icon, float outwards, const std::function<void()>& onClick) {
    engine::Node* button = getSprite(icon);
    if (!button) return;
    muvex::buttonhelper* helper = muvex::buttonhelper::set(button)->callback(onClick);
    helper->touchareascale(2)->touchareaanchor({0.5f + 0.44f * outwards, 0.5f})->setsimplepopout();
}

engine::Label* GameplayScreen::addLabelBeside(const std::string& icon, const std::string& name,
                                              const std::string& text) {
    engine::Node* beside = getSprite(icon);
    if (!beside) return nullptr;
    const float scale = muvex::nodehelper::width(beside) / 24;  // the row shrinks on narrow screens
    engine::Label* label =
        muvex::labelhelper::font(ROUND_FONT)->alignLeft()->newlabel(std::lround(18 * scale), text)->get();
    muvex::nodehelper::set(label)->color(0, 0, 0)->anchor({0, 0.5f})->name(name)->add(this)->offsetfrom(
        beside, {8 * scale, 0}, {1, 0});
    return label;
}

}  // namespace fennoway
