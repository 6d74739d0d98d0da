/*
 * Draws options in two columns, each as a round button with a label beside it, and supplies the
 * options that several boxes share. A tap is reported, then carried out, and then the icon is
 * brought up to date. Callers size their panel with panelWidth() and heightOf() before they call
 * addOptions(), so that the rows fit into it.
 */
#include "quorvel/view/boxes/options/OptionRows.h"

#include "muvex/audio/audiohelper.h"
#include "muvex/utils/analyticshelper.h"
#include "muvex/utils/persistencehelper.h"
#include "muvex/utils/render/labelhelper.h"
#include "muvex/utils/render/nodehelper.h"
#include "muvex/utils/render/positionhelper.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/progress/AppSession.h"
#include "quorvel/view/boxes/Panel.h"
#include "quorvel/view/flow/BoxFlow.h"

namespace quorvel {

using engine::ColorRgb;
using engine::Node;
using engine::Vec2;
using muvex::audiohelper;
using muvex::nodehelper;
using muvex::persistencehelper;
using muvex::stringhelper;
using running::model;

namespace {

constexpr ColorRgb LABEL_COLOR{0x5C, 0x70, 0x7D};

void toggleMusic() {
    audiohelper::togglemutemusic();
    // Read back after the switch and stored as enabled, the opposite of muted. startOver() reads
    // the same key.
    persistencehelper::key(AppSession::MusicEnabled)->setbool(!audiohelper::ismusicmuted());
    persistencehelper::flush();
}

void toggleSounds() {
    audiohelper::togglemutesfx();
    persistencehelper::key(AppSession::SfxEnabled)->setbool(!audiohelper::issfxmuted());
    persistencehelper::flush();
}

void showState(Node* content, const Option& option) {
    if (!option.isOn) return;
    // The button is looked up by the option's name, so it must already be there and the name must
    // be unique within the content.
    Node* icon = content->getChildByName(option.name)->getChildByName("icon");
    nodehelper::set(icon)->opacity(option.isOn() ? 1 : 0.25f);
}

void addOption(Node* content, const Option& option, const Vec2& position) {
    // The option is copied, because the caller's list is gone by the time of a tap.
    const auto onClick = [content, option] {
        OptionRows::reportTap(option.report);
        option.act();
        // Asks again, as the action may have switched the state.
        showState(content, option);
    };
    Node* button = RoundButton{option.name, option.icon, onClick, option.once}.addTo(content, position);
    showState(content, option);
    muvex::labelhelper::color(LABEL_COLOR)->newlabel(14, OptionRows::text(option.key));
    // Keeps the label within its column: at most about 103 in a panel of 380.
    muvex::labelhelper::helper()->scaleToMaxWidth(0.27f * OptionRows::panelWidth());
    muvex::labelhelper::helper()->add(content)->offsetfrom(button, {10, 0}, {1, 0});
}

}  // namespace

std::string OptionRows::text(const char* key) { return stringhelper::get("paused", key); }

// The label joins the button and the encoded level, such as "Help 12". The model must therefore
// have a level id, even for taps on the home screen.
void OptionRows::reportTap(const std::string& button) {
    muvex::analyticshelper::category("Button")
        ->name("Tap")
        ->label(button + " " + std::to_string(model()->getGameLevelId()->encode()))
        ->sendEvent()
        ->scheduleDispatchHits(5);
}

float OptionRows::panelWidth() { return 0.95f * nodehelper::vs.width; }

std::vector<float> OptionRows::getColumns() {
    std::vector<float> middles;
    muvex::positionhelper::getEvenDistributionAroundCenter(middles, 0.38f * nodehelper::vs.width, 20, 2);
    return middles;
}

void OptionRows::addOptions(Node* content, const std::vector<Option>& options, float top) {
    const std::vector<float> columns = getColumns();
    for (std::size_t i = 0; i < options.size(); ++i) {
        // Filled row by row: option 3 goes to the right column of the second row. The button sits
        // 35 left of the column's middle to leave room for its label.
        addOption(content, options[i], {columns[i % 2] - 35, top - ROW_HEIGHT * static_cast<float>(i / 2)});
    }
}

float OptionRows::heightOf(const std::vector<Option>& options) {
    // Rounded up, so that an odd last option gets a row to itself: 5 options take 3 rows, 7 take
    // 4.
    return ROW_HEIGHT * static_cast<float>((options.size() + 1) / 2) + 20;
}

// In order: text key, picture, node name, name in the report, action. The values left out keep
// their defaults.
Option OptionRows::help() {
    return {"help", "helpIcon.png", "help_btn", "Help", [] { flow::boxes()->showHelpLayer(); }};
}

Option OptionRows::language() {
    return {"language", "languageIcon.png", "language_btn", "Language", [] { flow::boxes()->showLanguageLayer(); }};
}

Option OptionRows::music() { return {"music", "musicIcon.png", "music_btn", "Music", toggleMusic}; }

Option OptionRows::sounds() { return {"sounds", "soundIcon.png", "sound_btn", "Sounds", toggleSounds}; }

}  // namespace quorvel
