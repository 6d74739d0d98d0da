/*
 * Builds the options page from the top down: a title, a row of buttons, the slider for challenges,
 * and the credits near the bottom. Each part is placed against the one above it, so addButtonRow()
 * returns its middle button for the slider's caption to hang from. Sound and challenge frequency
 * are kept by the audio helper and the challenge manager; the page reads them when it is built and
 * writes them back at a tap or a drag.
 */
#include "wires/view/screens/SettingsPage.h"

#include "common/services/ServiceSettings.h"
#include "common/view/screens/AnyTouch.h"
#include "engine/ui/Slider.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/controller/input/BackKey.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/labelhelper.h"
#include "muvex/utils/render/spritehelper.h"
#include "muvex/utils/stringhelper.h"
#include "wires/model/GameplayModel.h"
#include "wires/model/Running.h"
#include "wires/model/Settings.h"
#include "wires/view/screens/MenuLayer.h"
#include "wires/view/screens/Overlay.h"

namespace wires {

using engine::Node;
using muvex::audiohelper;
using muvex::nodehelper;
using muvex::spritehelper;

namespace {

constexpr const char* STUDIO_PAGE = "TwitterPage";

engine::Label* addWords(Node* parent, int fontSize, const std::string& key) {
    return muvex::labelhelper::newlabel(fontSize, muvex::stringhelper::get("ui", key))->add(parent)->getlabel();
}

// Puts the top of `node` under the bottom of `above`, with `gap` between them.
void placeBelow(Node* node, Node* above, float gap) { nodehelper::set(node)->offsetfrom(above, {0, -gap}, {0, -1}); }

}  // namespace

Node* SettingsPage::create(const engine::Size& size, Node* menu) {
    Node* page = MenuLayer::createPage(size);
    Node* title = addCaption(page, 32, muvex::stringhelper::get("ui", "options"));
    // Counted from the middle of the screen, where the page has its origin.
    title->setPositionY(0.35f * size.height);
    addFrequencySlider(addButtonRow(title, menu));
    addCredits(page);
    return page;
}

// Returns the one in the middle.
Node* SettingsPage::addButtonRow(Node* title, Node* menu) {
    const float width = 0.15f * nodehelper::vs.width;
    const auto add = [&](const std::string& name, float place) {
        Node* button = spritehelper::newsprite(name + ".png")->name(name)->stw(width)->add(title->getParent())->get();
        placeBelow(button, title, 20);
        // Set after placeBelow(), so that the place in the row has the last word. On a screen 400
        // wide a button is 60 wide, and the three lie at -105, 0 and 105.
        button->setPositionX(1.75f * width * place);
        return button;
    };
    Node* sound = add("soundOnButton", -1);
    // Called once now, so that the button shows a mute from earlier, and again after each toggle.
    const auto showMuted = [sound] { sound->setOpacity(audiohelper::issfxmuted() ? 150 : 255); };
    showMuted();
    MenuLayer::makePageButton(sound, [showMuted] {
        audiohelper::togglemutesfx();
        showMuted();
    });
    Node* help = add("helpButton", 0);
    MenuLayer::makePageButton(help, [menu] { showHelp(menu); });
    MenuLayer::makePageButton(add("shareButton", 1), nullptr);
    return help;
}

// The picture is put on the menu and not on the page, so it doesn't move when pages are turned.
void SettingsPage::showHelp(Node* menu) {
    Node* help = spritehelper::newsprite("helpDescr.png")->name("help")->zorder(150)->add(menu)->get();
    nodehelper::set(help)->posr({0.5f, 0.5f})->stw(0.98f * nodehelper::vs.width);
    const auto close = [help] {
        // A touch or the back key may come again while the picture fades. The running action shows
        // that it is already closing, and a second fade isn't started.
        if (help->getNumberOfRunningActions() > 0) return;
        muvex::actionhelper::newaction()->sequence()->fadeout(0.25f)->removeself()->end()->run(help);
    };
    common::takeTouches(help, close);
    muvex::backkey::closes(help, close);
}

std::string SettingsPage::bandOf(int percent) {
    constexpr const char* BANDS[] = {"more-often", "often", "sometimes", "rarely", "never"};
    // Whole-number division makes steps of 20, counted down from 100. So 81 to 100 give
    // "more-often", 80 gives (100 - 80) / 20 = 1, "often", and 50 gives 2, "sometimes". From 20
    // down it is "never"; 0 would give 5, past the end of the table, and the clamp brings it back
    // to 4.
    return BANDS[std::clamp((100 - percent) / 20, 0, 4)];
}

void SettingsPage::addFrequencySlider(Node* above) {
    Node* page = above->getParent();
    const float screenWidth = nodehelper::vs.width;
    engine::Label* caption = addWords(page, 16, "how-often-challenges");
    caption->setMaxLineWidth(0.7f * screenWidth);
    placeBelow(caption, above, 25);

    auto* slider =
        engine::Slider::create("other/sliderTrack.png", "other/progressSliderTrack.png", "other/sliderThumb.png");
    if (!slider) return;  // its sheet is missing, and the log says so
    nodehelper::set(slider)->name("frequency")->stw(0.5f * screenWidth)->add(page);
    placeBelow(slider, caption, 25);
    // `side` is both direction and anchor: -1 puts the words to the left of the track, 1 to the
    // right, each a twentieth of the screen away.
    for (const float side : {-1.0f, 1.0f}) {
        Node* end = addWords(page, 13, side < 0 ? running::settings().screens.rarelyKey : "often");
        nodehelper::set(end)->scaleToMaxWidth(0.15f * screenWidth);
        nodehelper::set(end)->offsetfrom(slider, {0.05f * screenWidth * side, 0}, {side, 0});
    }

    challenge::Manager* challenges = running::model().getChallengeManager();
    // The manager keeps a fraction and the slider a whole percentage; the cast cuts off the rest,
    // so 0.255 shows as 25. Without a manager the slider stands at 100.
    slider->setPercent(challenges ? static_cast<int>(challenges->getChallengeFrequency() * 100) : 100);
    engine::Label* band = addWords(page, 13, bandOf(slider->getPercent()));
    band->setName("band");
    placeBelow(band, slider, 20);
    // At 40 the manager gets 0.4 and the words change to "rarely". Without a manager only the
    // words change.
    slider->setOnChanged([challenges, band](int percent) {
        if (challenges) challenges->setChallengeFrequency(static_cast<float>(percent) / 100);
        band->setString(muvex::stringhelper::get("ui", bandOf(percent)));
    });
}

void SettingsPage::addCredits(Node* page) {
    const engine::Size screen = nodehelper::vs;
    Node* credits = addWords(page, 14, "credits-statement");
    nodehelper::set(credits)->scaleToMaxWidth(0.8f * screen.width)->y(-0.325f * screen.height);
    // Without this entry in the service settings there is no link, and the credits stay at the
    // height set above.
    if (!common::ServiceSettings::has(STUDIO_PAGE)) return;

    Node* link = spritehelper::newsprite("buttonShort.png")->name("more")->add(page)->get();
    // The link takes the height that the credits have now. The last line of this method then lifts
    // the credits above it, so these steps can't be swapped.
    nodehelper::set(link)->stw(0.35f * screen.width)->y(credits);
    const engine::Rect box = nodehelper::getBox(link->getContentSize(), {0.2f, 0.2f, 0.6f, 0.7f});
    nodehelper::set(addWords(link, 16, "more"))->box(box, {0.5f, 0.5f});
    MenuLayer::makePageButton(link, [] { common::ServiceSettings::open(STUDIO_PAGE); });
    nodehelper::set(credits)->offsetfrom(link, {0, 10}, {0, 1});
}

}  // namespace wires
