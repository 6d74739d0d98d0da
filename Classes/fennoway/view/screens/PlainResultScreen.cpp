/*
 * Shows the score in the place that the layout gives for it and waits for the button. A tap plays
 * a sound, closes the screen and then calls onContinue, in that order.
 */
#include "fennoway/view/screens/PlainResultScreen.h"

#include "fennoway/view/Palette.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/utils/render/labelhelper.h"

namespace fennoway {

PlainResultScreen* PlainResultScreen::open(int score, std::function<void()> onContinue) {
    auto* screen = engine::autoreleased(new PlainResultScreen);
    screen->load("completed", {.drawsPlaceholders = false, .closesOnBackground = false});
    // Without this place the score is left out, but the screen still opens and can be left.
    if (const common::Image* place = screen->getLayout()->getImage("scoreValueLabel")) {
        muvex::labelhelper::font(ROUND_FONT)->color(rgb(0xF7C314))->newlabel(32, std::to_string(score));
        muvex::labelhelper::helper()->box(place->getRect(), {0.5f, 0.5f})->name("scoreValue")->add(screen);
    }
    const auto goOn = [screen, onContinue = std::move(onContinue)] {
        muvex::audiohelper::play("audio/upgrade.mp3", false, true);
        screen->close();
        onContinue();
    };
    // wayOut gives a node to tap even when the layout has no such button.
    screen->addButton(screen->wayOut("continueButton"), goOn, ONE_SHOT);
    screen->showOnceDimmed();
    return screen;
}

}  // namespace fennoway
