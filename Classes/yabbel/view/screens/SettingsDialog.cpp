/*
 * Fills a dialog from a layout file and wires its six buttons by their position in the column. A
 * switch is an entry whose click also flips its look, so all six go through addEntry for their
 * label and sound. Where there is no privacy page, its button is hidden and the others close the
 * gap.
 */
#include "yabbel/view/screens/SettingsDialog.h"

#include "common/services/ServiceSettings.h"
#include "engine/base/LogOnce.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "shapes/view/Click.h"
#include "yabbel/view/Words.h"

namespace yabbel {

using common::ServiceSettings;
using engine::Node;
using shapes::playClickSound;

namespace {

constexpr const char* PRIVACY_PAGE = "PrivacyPolicyPage";

// The first and the last stay where they are.
void spaceEvenly(const std::vector<Node*>& column) {
    // Start and distance are read before anything moves. Five nodes from 0 to 200 end at 0, 50,
    // 100, 150 and 200. The column needs at least two nodes, as the divisor is the size less one.
    const float first = column.front()->getPositionY(), way = column.back()->getPositionY() - first;
    for (std::size_t i = 0; i < column.size(); ++i) column[i]->setPositionY(first + way * i / (column.size() - 1));
}

}  // namespace

SettingsDialog* SettingsDialog::open(const Switches& switches) {
    auto* dialog = engine::autoreleased(new SettingsDialog);
    dialog->build("scenes/paused", {});
    dialog->setName("settings");
    dialog->addHeadings(getDialogText("settings"), getDialogText("close"));
    dialog->addButtons(switches);
    dialog->show();
    return dialog;
}

void SettingsDialog::openLanguages() {
    common::LanguagePanel::open({.fonts = FONTS, .textSection = "dialogs", .playClick = playClickSound});
}

void SettingsDialog::addButtons(const Switches& switches) {
    std::vector<Node*> buttons;  // the file lists them from the bottom
    // Inserting at the front turns the order round, so index 0 is the top button.
    for (const common::Image* image : getLayout()->getImagesRegExp(".*Button"))
        buttons.insert(buttons.begin(), image->sprite.get());
    if (Node* music = getSprite("musicButton"))  // today's layout has none
        muvex::nodehelper::set(music)->opacity(muvex::audiohelper::ismusicmuted() ? 0.7f : 1);
    // The indices below hold for exactly six buttons. With any other number the dialog still
    // opens, but its buttons get neither labels nor actions.
    if (buttons.size() != 6) {
        const std::string file = "scenes/paused/scene.txt";
        return engine::logErrorOnce(file, "%s: %zu buttons in place of six", file.c_str(), buttons.size());
    }

    addEntry(buttons[0], "resume", [this] { close(); });
    addSwitch(buttons[1], "sound", switches.sound);
    addSwitch(buttons[2], "vibration", switches.vibration);
    addSwitch(buttons[3], "bubbles", switches.bubbles);
    addEntry(buttons[5], "language", [this] {
        openLanguages();
        close();
    });
    if (ServiceSettings::has(PRIVACY_PAGE)) {
        return addEntry(buttons[4], "privacy-policy", [] { ServiceSettings::open(PRIVACY_PAGE); });
    }
    // Erasing shifts the later indices, so this comes after button 5 has been wired. The sprite
    // remains in the layout and is just hidden.
    buttons[4]->setVisible(false);
    buttons.erase(buttons.begin() + 4);
    spaceEvenly(buttons);
}

void SettingsDialog::addEntry(Node* button, const char* textKey, const std::function<void()>& onClick) {
    const float room = 0.6f * button->getContentSize().width;
    muvex::labelhelper::newlabel(35, getDialogText(textKey))->scaleToMaxWidth(room)->add(button)->center(nullptr);
    // The sound is asked for on both sides of the action, so that whichever way the sound switch
    // is turned, one of the two calls comes while sound is on.
    const auto click = [onClick] {
        playClickSound();
        onClick();
        playClickSound();
    };
    addButton(button, click, {.touchScale = 1.1f});
}

// One that is off is pale, and its sign is struck through.
void SettingsDialog::addSwitch(Node* button, const char* textKey, const Switch& value) {
    const float height = button->getContentSize().height;
    Node* mark = muvex::spritehelper::newsprite("offMark.png")->name("off")->sth(0.62f * height)->add(button)->get();
    mark->setPosition(0.58f * height, height / 2);
    // The nodes are captured by value, since this is copied into the click action and used long
    // after addSwitch has returned.
    const auto show = [=](bool on) {
        muvex::nodehelper::set(button)->opacity(on ? 1 : 0.7f);
        mark->setVisible(!on);
    };
    show(value.on);
    addEntry(button, textKey, [=] {
        // The mark itself holds the current state, as value.on is just the state at opening. A
        // visible mark means off, so its visibility is the new value.
        const bool on = mark->isVisible();
        value.set(on);
        show(on);
    });
}

}  // namespace yabbel
