/*
 * Builds the settings box and the language box from the same parts. Plates with captions are made
 * first, most of them get something to do when touched, and one shared function then sizes the box
 * by their number, places them and rolls it in. Whether sound is on is read from the audio helper,
 * and a touch also stores it under a key. The settings box reaches the language box through the
 * flow, and a language button sends its own box out before the language is switched.
 */
#include "wistomere/view/screens/SettingsPanels.h"

#include "common/services/ServiceSettings.h"
#include "common/view/screens/Arrival.h"
#include "engine/services/Social.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/controller/input/BackKey.h"
#include "wistomere/model/AppSession.h"
#include "wistomere/model/Builders.h"
#include "wistomere/view/Buttons.h"
#include "wistomere/view/Flow.h"
#include "wistomere/view/screens/MessageRectangleLayer.h"

namespace wistomere {

namespace {

constexpr float PANEL_ROW = 35;

Node* newPanelButton(const std::string& text) {
    Node* plate = newGreyPlate({visibleWidth() * 0.25f, 30})->get();
    addCaption(plate, text, 16, CAPTION_GREY);
    return plate;
}

// Two buttons a row. Each keeps what it was moved by.
void rollInPanel(Node* stage, MessageRectangleLayer* panel, const std::string& title,
                 const std::vector<Node*>& buttons) {
    // Rounded up, so that an odd button still gets a row: three give (3 + 1) / 2 = 2 rows and a
    // height of 35 * 2 + 100 = 170.
    const auto rows = static_cast<float>((buttons.size() + 1) / 2);
    panel->setMessage(stringhelper::get("ui", title), "");
    panel->setSize({visibleWidth() * 0.65f, PANEL_ROW * rows + 100});
    panel->init();
    for (std::size_t i = 0; i < buttons.size(); ++i) {
        // Even indices go left and odd ones right, with a twentieth of a button's width between
        // them. Rows are counted from the middle: with two of them the first lies 35 * 0.5 = 17.5
        // above it and the second 17.5 below.
        const Vec2 place((i % 2 ? 0.525f : -0.525f) * nodehelper::width(buttons[i]),
                         PANEL_ROW * ((rows - 1) / 2 - static_cast<float>(i / 2)));
        nodehelper::set(buttons[i])->addpos(panel->getCenterContainerPoint() + place)->add(panel);
    }
    panel->addDimLayer(stage);
    nodehelper::set(panel)->name(title + "Panel")->add(stage)->centerWithSize(stage);
    const float way = panel->getContentSize().height + visibleHeight() * 0.1f;
    muvex::layerhelper::set(panel)->rollout({0, -1}, way, way, stage->getPosition() * -2);
    muvex::backkey::closes(panel, [panel] { muvex::layerhelper::set(panel)->hiderollout(); });
    common::answerAfter(panel, 0.5f);
}

std::string soundText() { return stringhelper::get("ui", muvex::audiohelper::issfxmuted() ? "sound-off" : "sound-on"); }

}  // namespace

void rollInSettingsPanel(Node* stage) {
    std::vector<Node*> buttons = {newPanelButton(soundText()), newPanelButton(stringhelper::get("ui", "language"))};
    makeRaisedButton(buttons[0], "sound", [button = buttons[0]] {
        // Muted now means on after this touch, so `on` is the new state: it is stored as it is and
        // negated for the mute.
        const bool on = muvex::audiohelper::issfxmuted();
        persistencehelper::key(AppSession::SOUND_ENABLED)->setbool(on)->flush();
        muvex::audiohelper::setsfxmuted(!on);
        // The text is read back from the audio helper, so the mute has to be set before this.
        setCaption(button, soundText());
        if (on) tick();
    });
    makeRaisedButton(buttons[1], "language", [stage] {
        // The name is what rollInPanel makes of the title, so a second touch adds no second box
        // while the first is on this stage.
        if (!stage->getChildByName("languagePanel")) flow()->showLanguageLayer();
    });
    if (common::ServiceSettings::has("StorePage")) {
        makeRaisedButton(buttons.emplace_back(newPanelButton(stringhelper::get("ui", "rate"))), "rate",
                         [] { engine::Review::get().rate(); });
    }
    rollInPanel(stage, engine::autoreleased(new MessageRectangleLayer), "settings", buttons);
}

void rollInLanguagePanel(Node* stage) {
    // The panel comes before its buttons because their callbacks capture it.
    auto* panel = engine::autoreleased(new MessageRectangleLayer);
    std::vector<Node*> buttons;
    for (const std::string code : {"en", "pl"}) {
        Node* button = buttons.emplace_back(newPanelButton(stringhelper::get("language", code)));
        if (code == stringhelper::getlang()) {
            button->setPositionY(-RAISED_BY);  // it looks pressed
            continue;
        }
        // The code is captured by value, as the loop's variable is gone by the time of a touch.
        makeRaisedButton(button, code, [panel, code] {
            flow()->transitionOutAndCallFunc(
                panel, [code] { flow()->switchLanguage(code); }, 0.5f);
        });
    }
    rollInPanel(stage, panel, "language", buttons);
}

}  // namespace wistomere
