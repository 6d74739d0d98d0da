/*
 * Loads a screen with two buttons and passes the choice to a callback as true or false. Both
 * buttons and the back key go through one function, which closes the screen before it answers.
 */
#include "fennoway/view/screens/AbortConfirmation.h"

#include "muvex/controller/input/BackKey.h"

namespace fennoway {

AbortConfirmation* AbortConfirmation::open(const std::function<void(bool)>& answer) {
    auto* screen = engine::autoreleased(new AbortConfirmation);
    screen->load("abortConfirmation", {.dimAlpha = 0, .swallowsTouches = true, .closesOnBackground = false});
    const auto choose = [screen, answer](bool yes) {
        playClickSound();
        screen->close();
        answer(yes);
    };
    // The back key counts as a no.
    muvex::backkey::closes(screen, [choose] { choose(false); });
    for (const bool yes : {true, false}) {
        Node* button = yes ? screen->getSprite("yesButton") : screen->wayOut("noButton");
        screen->addButton(
            button, [choose, yes] { choose(yes); }, ONE_SHOT);
    }
    screen->show();
    return screen;
}

}  // namespace fennoway
