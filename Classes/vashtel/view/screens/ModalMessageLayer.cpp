#include "vashtel/view/screens/ModalMessageLayer.h"

namespace vashtel {

ModalMessageLayer* ModalMessageLayer::create(const std::string& text, std::function<void()> onOk) {
    auto* screen = engine::autoreleased(new ModalMessageLayer);
    screen->init();
    screen->transitionIn(dress::lastTouch());
    auto* words = labelhelper::newlabel(16, text)->maxLineWidth(nodehelper::vs.width * 0.85f);
    dress::addRim(words->zorder(2)->add(screen)->posr({0.5f, 0.5f})->getlabel());

    Node* ok = dress::createBoxButton({.name = "okButton", .text = "Ok", .fontSize = 15, .once = true}, [screen, onOk] {
        screen->transitionOut(dress::lastTouch());
        onOk();
    });
    nodehelper::set(ok)->zorder(2)->add(screen)->posr({0.5f, 0.3f});
    return screen;
}

}  // namespace vashtel
