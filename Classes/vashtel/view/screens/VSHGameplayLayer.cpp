/*
 * Lets a menu-like screen go: input stops, the buttons pop out in turn, and then the layer fades,
 * calls back and removes itself.
 */
#include "vashtel/view/screens/VSHGameplayLayer.h"

#include "common/view/OnStage.h"

namespace vashtel {

float VSHGameplayLayer::leave(std::vector<Node*> buttons, std::function<void()> then) {
    common::stopInput(this);
    for (Node* setting : settingsWidget_->getExpandableButtons()) buttons.push_back(setting);
    // With two buttons and three settings they start at 0 to 0.4 seconds, and the fade begins at
    // 0.5.
    float delay = 0;
    for (Node* button : buttons) {
        dress::popOut(button, delay, false);
        delay += 0.1f;
    }
    nodehelper::set(this)->cascadeOpacity(true);
    actionhelper::newaction()
        ->sequence()
        ->delay(delay)
        ->fadeout(0.5f)
        ->easesineout()
        ->func(then)
        ->removeself()
        ->end()
        ->run(this);
    return delay;
}

}  // namespace vashtel
