/*
 * Picks a list of options for the place that the box is opened from, drops links to pages that
 * have no setting, and hands the rest to OptionRows to be drawn. An option carries its own action,
 * so the box itself needn't know what a tap does. Starting over takes a detour through a second
 * box that asks first.
 */
#include "quorvel/view/boxes/options/MoreOptionsBox.h"

#include "common/model/Languages.h"
#include "common/services/ServiceSettings.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/utils/persistencehelper.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/progress/AppSession.h"
#include "quorvel/view/boxes/Panel.h"
#include "quorvel/view/boxes/options/OptionRows.h"
#include "quorvel/view/flow/BoxFlow.h"
#include "quorvel/view/flow/HintStock.h"
#include "quorvel/view/flow/ScreenFlow.h"

namespace quorvel {

using muvex::audiohelper;
using muvex::persistencehelper;
using running::model;

namespace {

// The page is used twice: a tap opens it, and getMoreOptions() looks up whether it is set. The
// handler keeps only the pointer, so pass a literal.
Option pageLink(const char* key, const char* icon, const char* name, const char* report, const char* page) {
    return {key, icon, name, report, [page] { common::ServiceSettings::open(page); }, false, {}, page};
}

Option rate() { return pageLink("rate", "heartIcon.png", "rate_btn", "Rate", "StorePage"); }

// Its taps are reported as "Feedback".
Option privacyPolicy() {
    return pageLink("privacy-policy", "feedbackIcon.png", "feedback_btn", "Feedback", "PrivacyPolicyPage");
}

void startOver() {
    AppSession::instance->resetAllProperties(true);
    AppSession::instance->flushPersistedProperties();
    // The audio has a state of its own, so it has to be told the values that the reset has put
    // back. They are stored as enabled, hence the negation.
    audiohelper::setmusicmuted(!persistencehelper::key(AppSession::MusicEnabled)->getbool());
    audiohelper::setsfxmuted(!persistencehelper::key(AppSession::SfxEnabled)->getbool());
    model()->resetGameLevelId();
    model()->clearGameLevelStates();
    flow::hints()->reload();
    common::Languages::loadTexts(common::Languages::codes(), "");
    ScreenFlow::updateFont();
    // Comes last, because the menu should find the level, hints, texts and font already reset.
    flow::screens()->startFromMenu();
}

void askToStartOver() {
    Panel panel("confirm-state-load");
    panel.keepPlayGoing();  // the panel below has stopped it
    // The question can't be swiped away by accident.
    panel.makeModal();
    panel.box->addButton(ButtonType::No, [] {});
    panel.box->addButton(ButtonType::Yes, startOver);
    panel.box->setDim(0.1f);
    panel.open(OptionRows::text("warn"), OptionRows::text("load-reset-confirm"));
}

// The last value lets the button react once, so that quick taps don't stack up several questions.
Option reset() { return {"reset-state", "resetIcon.png", "reset_btn", "ResetGameState", askToStartOver, true}; }

std::vector<Option> getAllMoreOptions(PauseContext context) {
    if (context == PauseContext::ChapterPage || context == PauseContext::MenuPage) {
        return {OptionRows::music(),   OptionRows::sounds(), rate(), privacyPolicy(), OptionRows::help(), reset(),
                OptionRows::language()};
    }
    // Links to pages and nothing else, so this is the one list that can end up empty.
    if (context == PauseContext::AfterChapters) {
        return {pageLink("fb", "fbIcon.png", "fb_btn", "Facebook", "FacebookPage"),
                pageLink("twitter", "twitterIcon.png", "twitter_btn", "Twitter", "TwitterPage"), rate(),
                privacyPolicy()};
    }
    return {OptionRows::help(),
            rate(),
            privacyPolicy(),
            reset(),
            {"credits", "creditsIcon.png", "credits_btn", "Credits", [] { flow::boxes()->showCreditsLayer(); }}};
}

// Options without a page always stay. If only the Facebook and store pages are set, two of the
// four options after the chapters are left.
std::vector<Option> getMoreOptions(PauseContext context) {
    std::vector<Option> options = getAllMoreOptions(context);
    std::erase_if(options,
                  [](const Option& option) { return option.page && !common::ServiceSettings::has(option.page); });
    return options;
}

const char* getMoreOptionsTitle(PauseContext context) {
    if (context == PauseContext::AfterChapters) return "share";
    return context == PauseContext::ChapterPage || context == PauseContext::MenuPage ? "options" : "more-options";
}

}  // namespace

void MoreOptionsBox::show(PauseContext context) {
    Panel panel("more-options");
    if (!panel.mayOpen()) return;
    // Changing the context itself switches the list and the title together. The new list can't be
    // empty, since music or help needs no page.
    if (getMoreOptions(context).empty()) context = PauseContext::ChapterPage;  // nowhere to share the game
    const std::vector<Option> options = getMoreOptions(context);
    const float height = OptionRows::heightOf(options);
    // Measured from the content's middle, half the height is its upper edge, and the first row
    // lies 30 below that.
    OptionRows::addOptions(panel.addContent({OptionRows::panelWidth(), height}), options, height / 2 - 30);
    panel.open(OptionRows::text(getMoreOptionsTitle(context)));
}

}  // namespace quorvel
