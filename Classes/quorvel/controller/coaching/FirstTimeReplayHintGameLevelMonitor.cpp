/*
 * On a collective stage of a mission, shows the replay button when the level loads and explains it
 * in a modal box, with the button lifted above that box. The first use of the button afterwards
 * brings praise, puts the button back to its normal order and removes the monitor's listeners,
 * which ends its work.
 */
#include "quorvel/controller/coaching/FirstTimeReplayHintGameLevelMonitor.h"

#include "muvex/model/events/EventDispatcher.h"
#include "muvex/model/events/EventScheduler.h"
#include "muvex/utils/persistencehelper.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/controller/lessons/QrvGameLevel.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/modes/MissionGameMode.h"
#include "quorvel/model/progress/AppSession.h"
#include "quorvel/view/Running.h"
#include "quorvel/view/boxes/ModalMessageRegistry.h"

namespace quorvel {

using muvex::persistencehelper;
using muvex::stringhelper;

namespace {

constexpr int ABOVE_THE_BOX = 1000;

}  // namespace

void FirstTimeReplayHintGameLevelMonitor::init(QrvGameLevel* level) {
    watch(level);
    on(QrvEvent::ON_LEVEL_LOADED, [this](muvex::Event*) {
        auto* mission = dynamic_cast<MissionGameMode*>(running::mode());
        // The cast gives null for other modes and for no mode at all, so both end here.
        if (!mission || !mission->isCurrentStageCollective()) return;
        running::scene()->showReplayHintButton();
        engine::Node* button = running::scene()->getReplayHintButton();
        if (!button) return;
        showHint();
        button->setLocalZOrder(ABOVE_THE_BOX);
    });
}

bool FirstTimeReplayHintGameLevelMonitor::showHint() {
    auto* box = createBoxDuringPlay("tutorial-first-time-replay");
    if (!box) return false;
    box->setDim(0.1f);
    box->setMessage(stringhelper::get("level", "hint"), stringhelper::get("level", "replay-hint"));
    box->init();

    auto* display = engine::autoreleased(new modal::DisplayBuilder);
    display->horizontalPosition = 0.25f;
    display->shakeWhenClickedOutside = false;
    display->message = box;
    modal::MessageRegistry::getInstance()->display(*display);

    on(QrvEvent::ON_REPLAY_HINT_USED, [this](muvex::Event*) { onReplayUsed(); });
    // Stored after the box was displayed: when no box may appear, the method has already returned
    // and the setting stays as it was.
    persistencehelper::key(AppSession::ReplayHintEnabled)->setbool(true);
    persistencehelper::flush();
    return true;
}

void FirstTimeReplayHintGameLevelMonitor::onReplayUsed() {
    QrvGameLevel::showAffirmation();
    if (engine::Node* button = running::scene()->getReplayHintButton()) {
        muvex::EventScheduler::scheduleFunction([button] { button->setLocalZOrder(0); }, 0.15f, button);
    }
    // Takes away the load listener as well, so this monitor doesn't explain the button again on a
    // later load.
    muvex::EventDispatcher::deleteListeners(this);
}

}  // namespace quorvel
