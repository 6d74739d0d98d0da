/*
 * Fills the pause layout with buttons that call back into the game. The screen keeps no settings
 * of its own: a toggle asks isOn for the state, calls set to change it and then redraws from isOn
 * again. Resuming closes the screen here, while help and abort just run the caller's functions.
 */
#include "fennoway/view/screens/PauseScreen.h"

#include "common/services/ServiceSettings.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace fennoway {

using engine::Node;

PauseScreen* PauseScreen::open(const Actions& actions) {
    auto* screen = engine::autoreleased(new PauseScreen);
    screen->load("paused", {});
    screen->require("bg");

    const auto resume = [screen] {
        playClickSound();
        screen->close();
    };
    const auto abort = [abort = actions.abort] {
        playClickSound();
        abort();
    };
    screen->addButton(screen->getSprite("resumeButton"), resume, ONE_SHOT);
    screen->addButton(screen->getSprite("helpButton"), actions.help, POP_OUT);
    screen->addButton(screen->getSprite("abortButton"), abort, POP_OUT);
    screen->addToggle("soundButton", actions.sound);
    screen->addToggle("musicButton", actions.music);
    screen->addToggle("nightModeButton", actions.nightMode);
    screen->addToggle("vibartionButton", actions.vibration);
    screen->addPrivacyLink();
    screen->show();
    return screen;
}

// One that is off is paler, and has a pin stuck across it.
void PauseScreen::addToggle(const std::string& name, const Toggle& toggle) {
    Node* button = getSprite(name);
    if (!button) return;
    const float width = button->getContentSize().width;
    // The pin is a child of the button, so it is fitted to the button's unscaled content width and
    // shares its scale.
    Node* pin =
        muvex::spritehelper::newsprite("offMark.png")->stw(width)->name("off")->add(button)->center(nullptr)->get();
    // The toggle is captured by value, as the reference passed in need not outlive open().
    const auto refresh = [button, pin, toggle] {
        muvex::nodehelper::set(button)->opacity(toggle.isOn() ? 1 : 0.7f);
        pin->setVisible(!toggle.isOn());
    };
    // Gives the button its first look; later calls come from flip.
    refresh();

    const auto flip = [toggle, refresh] {
        playClickSound();
        toggle.set(!toggle.isOn());
        refresh();
    };
    addButton(button, flip, {.press = Press::PopOut, .touchScale = 1.1f});
}

void PauseScreen::addPrivacyLink() {
    Node* link = getSprite("privacyPolicyButton");
    if (!link) return;
    // Without a page to open, the link is taken off the screen rather than left there without
    // effect.
    if (!common::ServiceSettings::has("PrivacyPolicyPage")) return link->removeFromParent();
    addButton(
        link, [] { common::ServiceSettings::open("PrivacyPolicyPage"); }, POP_OUT);
}

}  // namespace fennoway
