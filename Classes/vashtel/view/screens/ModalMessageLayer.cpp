/*
 * Puts a text and an "Ok" button on a dimmed screen; the button and the back key share one
 * closure, so either way out reaches the caller's onOk.
 */
#include "vashtel/view/screens/ModalMessageLayer.h"

#include "common/view/screens/Arrival.h"
#include "muvex/controller/input/BackKey.h"

namespace vashtel {

ModalMessageLayer* ModalMessageLayer::create(const std::string& text, std::function<void()> onOk) {
    auto* screen = engine::autoreleased(new ModalMessageLayer);
    screen->init();
    screen->transitionIn(dress::lastTouch());
    auto* words = labelhelper::newlabel(16, text)->maxLineWidth(nodehelper::vs.width * 0.85f);
    dress::addRim(words->zorder(2)->add(screen)->posr({0.5f, 0.5f})->getlabel());

    // Whichever way out comes second finds the layer closing and returns, so onOk isn't called
    // again while the dim goes out.
    const auto close = [screen, onOk] {
        if (screen->isClosing()) return;
        screen->transitionOut(dress::lastTouch());
        onOk();
    };
    Node* ok = dress::createBoxButton({.name = "okButton", .text = "Ok", .fontSize = 15, .once = true}, close);
    nodehelper::set(ok)->zorder(2)->add(screen)->posr({0.5f, 0.3f});
    common::answerAfter(screen, 0.5f);
    muvex::backkey::closes(screen, close);
    return screen;
}

}  // namespace vashtel
