/*
 * Builds the settings panel from a table of rows and from the lists of pictures in its scene file.
 * open() pairs each table entry with a button, shadow, title and icon by index, lets addRow() put
 * them together, hides rows that are of no use now, and spreads the rest evenly. A click runs the
 * row's act and then tints the row anew, so a muted row shows its state.
 */
#include "dranbe/view/panels/SettingsPanel.h"

#include "common/services/ServiceSettings.h"
#include "common/view/LanguagePanel.h"
#include "dranbe/Mvc.h"
#include "dranbe/model/Choices.h"
#include "dranbe/model/Model.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/view/Flow.h"
#include "dranbe/view/panels/Panel.h"
#include "dranbe/view/panels/SmallPanels.h"
#include "dranbe/view/screens/PauseLayer.h"
#include "engine/base/LogOnce.h"
#include "engine/services/Social.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "pelkin/LoadingScene.h"

#include <string>
#include <vector>

namespace dranbe::view {

using namespace engine;
using namespace muvex;

namespace {

// One line of the table. The two predicates may be null: without isMuted a row has no muted look,
// and without isOfUse it is always shown.
struct SettingsRow {
    const char* key;
    void (*act)();
    bool closes = false;
    bool (*isMuted)() = nullptr;
    bool (*isOfUse)() = nullptr;  // or it stays hidden
};

void customize() {
    PauseLayer* menu = PauseLayer::find();
    // When the menu is not found or the level cannot be unloaded nothing changes here, though the
    // row still closes the panel.
    if (!menu || !Mvc::model()->canUnloadLevel()) return;
    Mvc::model()->cancelLevel();
    pelkin::LoadingScene::transitionOutAndCallFunc(menu, [] { flow()->showHandColorSelection(); }, 0, ColorRgb::WHITE,
                                                   {1, 0});
}

// Hidden just for a player who likes the game while there is no store page. Others can still be
// asked, which needs no page.
bool canRate() { return !Mvc::model()->doesUserLikeGame() || common::ServiceSettings::has("StorePage"); }

// A player who is known to like the game goes straight to the store; others get the question,
// whose answer changes what this does next time.
void rate() {
    if (Mvc::model()->doesUserLikeGame() && common::ServiceSettings::has("StorePage")) return flow()->goToAppStore();
    SmallPanels::openDoYouLike();
}

// From the top; the scene file lists them from the bottom.
constexpr SettingsRow SETTINGS_ROWS[] = {
    {.key = "customize", .act = customize, .closes = true},
    {.key = "rate", .act = rate, .isOfUse = canRate},
    {.key = "music", .act = [] { model::MUSIC.toggle(); }, .isMuted = audiohelper::ismusicmuted},
    {.key = "sound", .act = [] { model::SOUNDS.toggle(); }, .isMuted = audiohelper::issfxmuted},
    {.key = "privacy-policy",
     .act = [] { flow()->goToPrivacyPolicy(); },
     .isOfUse = [] { return common::ServiceSettings::has("PrivacyPolicyPage"); }},
    {.key = "language", .act = [] { flow()->createLanguageScene(); }, .closes = true},
};

// Muted takes 30 off each channel: 0x55C4C8, which is 85, 196, 200, becomes 55, 166, 170.
void tintRow(Node* button, const SettingsRow& row) {
    button->setColor(
        colorhelper::fromhex(Panel::BUTTON_COLOR)->deltargb(row.isMuted && row.isMuted() ? -30 : 0)->get3B());
    // addRow() makes a child "muted" just for rows with isMuted, so that pointer is set wherever
    // the child is found.
    if (Node* stroke = button->getChildByName("muted")) stroke->setVisible(row.isMuted());
}

// Takes five loose pictures of one row and makes them one button. The row is kept by reference in
// callbacks that outlive this call, so it has to come from the static table and not from a local
// copy.
Node* addRow(Panel* panel, const SettingsRow& row, Node* button, Node* shadow, const Rect& title, Node* icon) {
    Node* wrapper = nodehelper::set(panel->wrap(button))->name(row.key)->get();
    const Size size = nodehelper::getscaledsize(button);
    Node* label = nodehelper::set(Panel::createCaption(row.key))->add(panel)->get();
    nodehelper::set(label)->box(title, {0.5f, 0.5f})->scaleToMaxHeight(size.height / 2);
    nodehelper::set(label)->offsetfrom(icon, {0.1f * size.width, 0}, {1, 0})->moveInside(button)->zorder(1);
    if (row.isMuted) {
        spritehelper::newsprite("muted.png")->name("muted")->stw(nodehelper::width(icon))->pos(icon->getPosition());
        spritehelper::helper()->add(panel)->moveInside(button)->zorder(2);
    }
    // The icon goes in after the label and the muted stroke, which took their places from it while
    // it still lay on the panel beside them.
    nodehelper::set(icon)->moveInside(button)->zorder(1);
    nodehelper::set(shadow)->moveInside(button)->zorder(-1);
    tintRow(button, row);
    // An advertisement silences the music for a while, and then gives it back.
    if (row.isMuted) model::every(0.25f, wrapper, [button, &row] { tintRow(button, row); });

    panel->addButton(wrapper,
                     [panel, &row, button] {
                         row.act();
                         // After act(), so that the new state of the music or sound shows at once
                         // and not at the next timer tick.
                         tintRow(button, row);
                         if (row.closes) panel->close();
                         Panel::click();
                     },
                     {.touchScale = 1.1f});
    return wrapper;
}

}  // namespace

void SettingsPanel::open() {
    Panel* panel = Panel::create("scenes/settings",
                                 {.rises = true, .drawsPlaceholders = false, .backgroundTouchScale = 3}, {"bg"});
    if (!panel) return;
    common::Scene* layout = panel->getLayout();
    // The four lists have to run in the same order, from the bottom up, because one index picks
    // the parts of a row from each.
    const auto buttons = layout->getImages("button"), shadows = layout->getImages("buttonShadow");
    const auto titles = layout->getImages("title"), icons = layout->getImagesRegExp("icon.*");
    constexpr std::size_t COUNT = std::size(SETTINGS_ROWS);
    // The shortest list decides. This check keeps the indexing below within bounds; pictures
    // beyond the rows are not used.
    if (std::min({buttons.size(), shadows.size(), titles.size(), icons.size()}) < COUNT) {
        const std::string file = "scenes/settings/scene.txt";
        return logErrorOnce(file, "%s: fewer than %zu rows", file.c_str(), COUNT);
    }
    panel->setName("settingsLayer");
    panel->addText(localised("settings"), 50, Panel::TITLE_COLOR, 0.925f);
    panel->addText(localised("close"), 25, Panel::TITLE_COLOR, 0.055f);

    std::vector<Node*> rows;
    for (std::size_t i = 0; i < COUNT; ++i) {
        // Turns the table around: i = 0 is the lowest button and takes the last entry, "language".
        const SettingsRow& row = SETTINGS_ROWS[COUNT - 1 - i];
        Node* made = addRow(panel, row, buttons[i]->sprite, shadows[i]->sprite, titles[i]->getRect(), icons[i]->sprite);
        made->setVisible(!row.isOfUse || row.isOfUse());
        if (made->isVisible()) rows.push_back(made);
    }
    // Those that are left share the room of all.
    const float room = (buttons[COUNT - 1]->center.y - buttons[0]->center.y) / (COUNT - 1) * COUNT;
    // Half a row below the lowest centre. With six centres from 100 to 600, room is 600 and bottom
    // is 50.
    const float bottom = buttons[0]->center.y - room / COUNT / 2;
    // With those numbers four rows stand at 125, 275, 425 and 575, and six would stand at 100, 200
    // and so on, just where the scene has them.
    for (std::size_t i = 0; i < rows.size(); ++i) rows[i]->setPositionY(bottom + room * (i + 0.5f) / rows.size());
    panel->show();
}

void SettingsPanel::openLanguages() {
    common::LanguagePanel::open(
        {.fonts = FONTS, .textSection = "level", .onChosen = [](const std::string& from, const std::string& to) {
             Social::get().logEvent("Manual change of language from " + from + " to " + to);
             stringhelper::set("level");
         }});
}

}  // namespace dranbe::view
