// The controller's panels of options: the pause screen, and what lies behind its three dots.

#include "common/services/ServiceSettings.h"
#include "engine/scene/Label.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/model/events/EventScheduler.h"
#include "muvex/utils/analyticshelper.h"
#include "muvex/utils/persistencehelper.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/Play.h"
#include "quorvel/QRVGameplaySession.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/controller/lessons/QrvGameLevel.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/color/ColorPaletteManager.h"
#include "quorvel/model/modes/GameMode.h"
#include "quorvel/model/progress/AppSession.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/boxes/Panel.h"
#include "quorvel/view/widgets/HintManager.h"

namespace quorvel {

using engine::ColorRgb;
using engine::Node;
using engine::Vec2;
using muvex::audiohelper;
using muvex::nodehelper;
using muvex::persistencehelper;
using muvex::stringhelper;

namespace {

// Builds the pause screen and the panel with further options behind it, and decides which ways out
// of a level to offer. Options are plain records that small functions create; lists of them are
// chosen by context, laid out in two columns and turned into round buttons with a text beside
// each. The pause screen adds wide buttons to leave, restart, skip or go back, and a hint when the
// level allows one. Panel heights are worked out before the content is added, so the heights and
// the positions of the rows must be changed together. Tapped buttons report to statistics before
// they act.
constexpr ColorRgb LABEL_COLOR{0x5C, 0x70, 0x7D};
constexpr ColorRgb WIDE_BUTTON_COLOR{0x51, 0x7B, 0xB8};
constexpr float ROW_HEIGHT = 40;
constexpr float WIDE_ROW_HEIGHT = 45;
// 20 seconds on a level. The pause screen takes this time alone as a sign of struggle, while
// isSkipLevelEnabled(true) also wants repeated game overs.
constexpr int64_t STRUGGLE_MILLIS = 20000;

using play::controller;
using play::model;

std::string text(const char* key) { return stringhelper::get("paused", key); }

// The label ends in the code of the current level, so there must be one, and the call has to come
// before anything that changes it.
void reportTap(const std::string& button) {
    muvex::analyticshelper::category("Button")
        ->name("Tap")
        ->label(button + " " + std::to_string(model()->getGameLevelId()->encode()))
        ->sendEvent()
        ->scheduleDispatchHits(5);
}

float panelWidth() { return 0.95f * nodehelper::vs.width; }

// --- Round options with a text beside each ---

struct Option {
    const char* key;  // of its text
    const char* icon;
    // Also the name of the button's node. showState() finds the button by it, so it must be unique
    // within one panel.
    const char* name;
    const char* report;  // what statistics call it
    std::function<void()> act;
    bool once = false;                // until the panel is opened again
    // Left empty, the icon keeps its full strength and showState() does nothing.
    std::function<bool()> isOn = {};  // dims the icon while this is false
    // Null for options that work without a page. getMoreOptions() drops those whose page isn't set
    // up.
    const char* page = nullptr;       // the setting with the address that it leads to
};

// The audio helper is switched first and then asked for its new state. What is stored is the
// opposite of muted, and startOver() turns it round again when it reads the key.
void toggleMusic() {
    audiohelper::togglemutemusic();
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
    // Works only once the button is part of the content, hence after addTo() in addOption().
    Node* icon = content->getChildByName(option.name)->getChildByName("icon");
    nodehelper::set(icon)->opacity(option.isOn() ? 1 : 0.25f);
}

void addOption(Node* content, const Option& option, const Vec2& position) {
    // The option is copied, because the list it comes from is gone by the time of a tap. The
    // report goes out before the act, which may change the level, and the icon is updated after
    // it, when the new state is known.
    const auto onClick = [content, option] {
        reportTap(option.report);
        option.act();
        showState(content, option);
    };
    Node* button = RoundButton{option.name, option.icon, onClick, option.once}.addTo(content, position);
    showState(content, option);
    const std::string label = text(option.key);
    // On a view 320 wide the panel is 304 wide and a text gets about 82.
    const float room = 0.27f * panelWidth();
    // The helper goes on working on this label in the calls below, so no other label may be
    // started in between.
    muvex::labelhelper::color(LABEL_COLOR)->newlabel(14, label);
    // Several words stand better below each other than small.
    if (label.find(' ') != std::string::npos) muvex::labelhelper::helper()->maxLineWidth(room);
    muvex::labelhelper::helper()->scaleToMaxWidth(room)->add(content)->offsetfrom(button, {10, 0}, {1, 0});
}

// Round options and the two buttons for leaving share these columns, which keeps them in line.
std::vector<float> getColumns() {
    std::vector<float> middles;
    muvex::positionhelper::getEvenDistributionAroundCenter(middles, 0.38f * nodehelper::vs.width, 20, 2);
    return middles;
}

// In two columns from the top down, the first row's middle at `top`.
void addOptions(Node* content, const std::vector<Option>& options, float top) {
    const std::vector<float> columns = getColumns();
    for (std::size_t i = 0; i < options.size(); ++i) {
        // Odd and even places go to the right and left column, and whole-number division gives the
        // row: place 5 is on the right in row 2, 80 below the top. The 35 to the left make room
        // for the text beside the button.
        addOption(content, options[i], {columns[i % 2] - 35, top - ROW_HEIGHT * static_cast<float>(i / 2)});
    }
}

float heightOf(const std::vector<Option>& options) {
    // An odd number is rounded up to a full row: five options need three rows like six, which
    // makes 120 and a margin of 20.
    return ROW_HEIGHT * static_cast<float>((options.size() + 1) / 2) + 20;
}

// --- What there is to choose ---

Option help() {
    return {"help", "helpIcon.png", "help_btn", "Help", [] { controller()->showHelpLayer(); }};
}
Option language() {
    return {"language", "languageIcon.png", "language_btn", "Language", [] { controller()->showLanguageLayer(); }};
}
Option pageLink(const char* key, const char* icon, const char* name, const char* report, const char* page) {
    // Both the callback and the filter use the page's name. The callback keeps just the pointer,
    // so the name has to be a literal or live as long.
    return {key, icon, name, report, [page] { common::ServiceSettings::open(page); }, false, {}, page};
}
Option rate() { return pageLink("rate", "heartIcon.png", "rate_btn", "Rate", "StorePage"); }
Option privacyPolicy() {
    return pageLink("privacy-policy", "feedbackIcon.png", "feedback_btn", "Feedback", "PrivacyPolicyPage");
}
Option music() { return {"music", "musicIcon.png", "music_btn", "Music", toggleMusic}; }
Option sounds() { return {"sounds", "soundIcon.png", "sound_btn", "Sounds", toggleSounds}; }

// --- Starting over ---

void startOver() {
    // The reset must come first: the audio helper has its own state, and the keys read below tell
    // it what holds after the reset.
    AppSession::instance->resetAllProperties(true);
    AppSession::instance->flushPersistedProperties();
    audiohelper::setmusicmuted(!persistencehelper::key(AppSession::MusicEnabled)->getbool());
    audiohelper::setsfxmuted(!persistencehelper::key(AppSession::SfxEnabled)->getbool());
    model()->resetGameLevelId();
    model()->clearGameLevelStates();
    // The options can also be opened from the menu or a chapter page, where no level need be
    // loaded.
    if (controller()->isLevelLoaded()) controller()->unloadGameLevel(GameLevelUnloadSource::Leave);
    QRVGameplayController::transitionOutAndCallFunc(
        nullptr, [] { controller()->removeAllAndGoToMenu(true); }, 0, QRVGameplayController::wipeColor);
}

void askToStartOver() {
    Panel panel("confirm-state-load");
    panel.keepPlayGoing();  // the panel below has stopped it
    panel.makeModal();
    // Back has the same outcome as No: nothing has been reset, since startOver runs on Yes alone.
    panel.closeOnBack();
    panel.box->addButton(ButtonType::No, [] {});
    panel.box->addButton(ButtonType::Yes, startOver);
    panel.box->setDim(0.1f);
    panel.open(text("warn"), text("load-reset-confirm"));
}

// The last value is `once`, so the button asks for confirmation a single time per opening of the
// panel.
Option reset() { return {"reset-state", "resetIcon.png", "reset_btn", "ResetGameState", askToStartOver, true}; }

std::vector<Option> getAllMoreOptions(PauseContext context) {
    // These contexts never see the pause screen, as showPauseLayer() sends them straight to this
    // list. Music, sounds and language therefore have to be offered here.
    if (context == PauseContext::ChapterPage || context == PauseContext::MenuPage) {
        return {music(), sounds(), rate(), privacyPolicy(), help(), reset(), language()};
    }
    // All four options lead to pages, so this list can end up empty when no page is set up. The
    // other two keep at least help.
    if (context == PauseContext::AfterChapters) {
        return {pageLink("fb", "fbIcon.png", "fb_btn", "Facebook", "FacebookPage"),
                pageLink("twitter", "twitterIcon.png", "twitter_btn", "Twitter", "TwitterPage"), rate(),
                privacyPolicy()};
    }
    return {help(), rate(), privacyPolicy(), reset(), {"credits", "creditsIcon.png", "credits_btn", "Credits", [] {
                                                           controller()->showCreditsLayer();
                                                       }}};
}

std::vector<Option> getMoreOptions(PauseContext context) {
    std::vector<Option> options = getAllMoreOptions(context);
    // The order of the rest is kept, and as columns and rows follow from the place in the list, no
    // gap is left behind.
    std::erase_if(options,
                  [](const Option& option) { return option.page && !common::ServiceSettings::has(option.page); });
    return options;
}

const char* getMoreOptionsTitle(PauseContext context) {
    if (context == PauseContext::AfterChapters) return "share";
    return context == PauseContext::ChapterPage || context == PauseContext::MenuPage ? "options" : "more-options";
}

// --- Leaving, restarting and skipping a level ---

void wipe(Node* old, std::function<void()> change, float duration) {
    QRVGameplayController::transitionOutAndCallFunc(old, std::move(change), duration, QRVGameplayController::wipeColor);
}

void hide(MessageRectangleLayer* box) { muvex::layerhelper::set(box)->hiderollout(); }

// At the edge of the first steps there is nothing to go back to yet.
bool mayLeaveLevel() {
    const GameLevelId* id = model()->getGameLevelId();
    // The first three levels of the first pack, shown as 1-1 to 1-3. They can be left once the
    // player's furthest level lies beyond them: 1-2 can after reaching 1-3, but 1-3 itself can't
    // yet.
    const bool amongFirst = id->getPack() == 0 && id->getLevel() <= 2;
    return !amongFirst || GameLevelId::compareProgress(id, AppSession::instance->getMaxLevel()) < 0;
}

enum class WideButton { None, BackToPrevious, Skip };

// Picks at most one wide button. Going back wins over skipping, and is offered only from the call
// for action, when the level played just before this one exists and wasn't completed.
WideButton chooseWideButton(PauseContext context) {
    const GameLevelState* state = model()->getGameLevelState();
    if (context == PauseContext::CallForAction && !controller()->isNotPlaying() && state) {
        const auto* previous = model()->getGameLevelStateByPlaySequence(state->getPlaySequence() - 1);
        if (previous && !previous->isCompleted()) return WideButton::BackToPrevious;
    }
    if (!controller()->isSkipLevelEnabled(false)) return WideButton::None;
    // Either sign is enough here: more than 20 seconds since the first loading, or a third game
    // over in a row. Without a stored state there is no struggle, and skipping then depends on the
    // context being GameOver.
    const bool struggles =
        state && (state->getTimeSinceFirstLoaded() > STRUGGLE_MILLIS || state->getNumberOfGameOversInSequence() > 2);
    return context == PauseContext::GameOver || struggles ? WideButton::Skip : WideButton::None;
}

void addLeaveButtons(Panel& panel, Node* content, float y) {
    const engine::Size size(0.45f * panelWidth(), 30);
    const ColorRgb color = muvex::colorhelper::fromhex(ColorPaletteManager::backgroundButtonColor)->get3B();
    const std::vector<float> columns = getColumns();
    // The callbacks keep the box and not the panel, which is a local of the caller and gone when a
    // button is tapped.
    MessageRectangleLayer* box = panel.box;
    const auto leave = [box] {
        reportTap("Menu");
        hide(box);
        controller()->unloadGameLevel(GameLevelUnloadSource::Leave);
        wipe(
            box, [] { controller()->showSelectLayer(); }, 0);
    };
    // False loads the same level again, where the skip button passes true to go on to the next.
    const auto restart = [box] {
        reportTap("Restart");
        hide(box);
        controller()->reloadGameLevel(false, GameLevelUnloadSource::Restart);
        wipe(box, nullptr, 1);
    };
    TextButton{size, color, text("menu"), leave}.addTo(content, {columns[0], y});
    TextButton{size, color, text("restart"), restart}.addTo(content, {columns[1], y});
}

void addWideButton(Panel& panel, Node* content, WideButton kind, float y) {
    const engine::Size size(0.9f * panelWidth(), 30);
    MessageRectangleLayer* box = panel.box;
    const auto goBack = [box] {
        reportTap("RestartPrevious");
        hide(box);
        controller()->reloadPreviousLevel();
        wipe(box, nullptr, 1);
    };
    const auto skip = [box] {
        // Has to come before the reload, which moves on to the next level: the report should carry
        // the level that was skipped.
        reportTap("SkipLevel");
        controller()->reloadGameLevel(true, GameLevelUnloadSource::Skipped);
        wipe(nullptr, nullptr, 1);
        hide(box);
    };
    // None isn't handled here and would end up as a skip button, so the caller must rule it out.
    if (kind == WideButton::BackToPrevious) {
        TextButton{size, WIDE_BUTTON_COLOR, text("restart-previous"), goBack}.addTo(content, {0, y});
    } else {
        TextButton{size, WIDE_BUTTON_COLOR, text("skip-level"), skip}.addTo(content, {0, y});
    }
}

bool isHintOffered() {
    const auto* mode = QRVGameplaySession::getInstance()->getScene()->getCurrentMode();
    // The checks run from left to right, and the last one relies on those before it, since there
    // may be no mode or the mode may have no level.
    return !controller()->isNotPlaying() && model()->getHintManager()->isEnabled() && mode && mode->getLevel() &&
           mode->getLevel()->showAutosolveHint();
}

void useHint() {
    reportTap("Hint");
    const auto onDone = [](bool) {
        // Hiding is left to the scheduler. If the search ended while useHint() was still running,
        // the box wouldn't be open yet, and hiding it at once would miss it.
        muvex::EventScheduler::scheduleFunction([] { modal::MessageRegistry::getInstance()->hide("solving"); }, 0);
    };
    // Without a search there is nothing to wait for or cancel, so no box opens.
    if (auto* search = model()->getHintManager()->useHint(onDone)) controller()->showSolvingMessage(search);
}

std::string getLevelTitle() {
    const GameLevelId* id = model()->getGameLevelId();
    // Both numbers count from zero: pack 0 and level 4 read as 1-5.
    return text("level") + " " + std::to_string(id->getPack() + 1) + "-" + std::to_string(id->getLevel() + 1);
}

}  // namespace

void QRVGameplayController::showPauseLayer(PauseContext context) {
    // Relies on the order of the enum: any value placed between these two is sent to the other
    // panel as well.
    if (context >= PauseContext::ChapterPage && context <= PauseContext::AfterChapters) {
        showMoreOptionsLayer(context);
        return;
    }
    Panel panel("pause");
    if (!panel.mayOpen()) return;

    // Copies that get an isOn of their own, so the icons dim on this screen. In the list of
    // further options the same two stay undimmed.
    Option musicSwitch = music(), soundSwitch = sounds();
    musicSwitch.isOn = [] { return !audiohelper::ismusicmuted(); };
    soundSwitch.isOn = [] { return !audiohelper::issfxmuted(); };
    const std::vector<Option> options = {
        musicSwitch,
        soundSwitch,
        {"sensitivity", "sensitivityIcon.png", "sensitivity_btn", "Sensitivity", [this] { showSensitivityLayer(); }},
        language(),
        help(),
        {"more", "dotsIcon.png", "more_btn", "More", [this, context] { showMoreOptionsLayer(context); }},
    };
    const bool mayLeave = mayLeaveLevel();
    const WideButton wideButton = chooseWideButton(context);
    // Six options take 140. With the buttons for leaving (40) and a wide one (45) the content is
    // 225 high.
    float height = heightOf(options);
    if (mayLeave) height += ROW_HEIGHT;
    if (wideButton != WideButton::None) height += WIDE_ROW_HEIGHT;

    Node* content = panel.addContent({panelWidth(), height});
    // Half the margin and half a row below the upper edge: for a height of 225 the first row is at
    // 82.5.
    const float top = height / 2 - 30;
    addOptions(content, options, top);
    // The middle of the third and last row of options, 2.5 in the example. The factor 2 holds for
    // five or six options and must follow if their number changes.
    float y = top - 2 * ROW_HEIGHT;
    // y moves down only if this row is there, so the wide button closes up when it isn't: in the
    // example leaving is at -37.5 and the wide button at -82.5.
    if (mayLeave) addLeaveButtons(panel, content, y -= ROW_HEIGHT);
    if (wideButton != WideButton::None) addWideButton(panel, content, wideButton, y - WIDE_ROW_HEIGHT);

    if (isHintOffered()) {
        panel.box->addButton(ButtonType::HintProgress, [] {});
        panel.box->addButton(ButtonType::UseHint, useHint);
    }
    panel.open(isNotPlaying() ? text("options") : getLevelTitle());
}

void QRVGameplayController::showMoreOptionsLayer(PauseContext context) {
    Panel panel("more-options");
    if (!panel.mayOpen()) return;
    // The context itself is changed, so the title below becomes "options" too and no longer
    // "share".
    if (getMoreOptions(context).empty()) context = PauseContext::ChapterPage;  // nowhere to share the game
    const std::vector<Option> options = getMoreOptions(context);
    const float height = heightOf(options);
    addOptions(panel.addContent({panelWidth(), height}), options, height / 2 - 30);
    panel.open(text(getMoreOptionsTitle(context)));
}

bool QRVGameplayController::isSkipLevelEnabled(bool requireStruggle) const {
    const GameLevelId* id = model()->getGameLevelId();
    // The first pack can't be skipped, nor can any level while hints are disabled.
    if (!id || id->getPack() == 0 || !model()->getHintManager()->isEnabled()) return false;
    const auto* mode = QRVGameplaySession::getInstance()->getScene()->getCurrentMode();
    if (mode && mode->getLevel() && mode->getLevel()->isTagged()) return false;
    if (!requireStruggle) return true;

    const GameLevelState* state = model()->getGameLevelState();
    // A level without a stored state passes. Otherwise both conditions must hold: two game overs
    // in a row after 19 seconds aren't enough.
    return !state ||
           (state->getNumberOfGameOversInSequence() > 1 && state->getTimeSinceFirstLoaded() >= STRUGGLE_MILLIS);
}

}  // namespace quorvel
