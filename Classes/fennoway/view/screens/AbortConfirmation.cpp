#include "fennoway/view/screens/AbortConfirmation.h"

namespace fennoway {

AbortConfirmation* AbortConfirmation::open(const std::function<void(bool)>& answer) {
    auto* screen = engine::autoreleased(new AbortConfirmation);
    screen->load("abortConfirmation", {.dimAlpha = 0, .swallowsTouches = true, .closesOnBackground = false});
    for (const bool yes : {true, false}) {
        const auto choose = [screen, answer, yes] {
            playClickSound();
            screen->close();
            answer(yes);
        };
        screen->addButton(yes ? screen->getSprite("yesButton") : screen->wayOut("noButton"), choose, ONE_SHOT);
    }
    screen->show();
    return screen;
}

}  // namespace fennoway
