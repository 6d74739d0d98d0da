// When the controller shows advertisements, and what the player gets for watching one.

#include "common/services/ADListener.h"
#include "engine/app/Director.h"
#include "engine/services/Ads.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/model/core/vars/Cancellable.h"
#include "muvex/model/events/EventScheduler.h"
#include "muvex/utils/TimerUtils.h"
#include "muvex/utils/persistencehelper.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "muvex/view/widgets/LoadingAnimation.h"
#include "pelkin/LoadingScene.h"
#include "pelkin/SheetLoader.h"
#include "quorvel/Play.h"
#include "quorvel/QRVGameplaySession.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/progress/AppSession.h"

namespace quorvel {

using engine::Ads;
using engine::Node;
using muvex::audiohelper;
using muvex::EventScheduler;
using muvex::nodehelper;
using muvex::timehelper;

namespace {

constexpr const char* VIDEO = "rewarded";

// Milliseconds of active time between two advertisements.
constexpr int64_t INTERVAL = 45000;
constexpr int64_t SHORTER_INTERVAL = 25000;
constexpr int64_t INTERVAL_AFTER_A_MISS = 30000;
constexpr int64_t LONGEST_DELAY = 40000;

constexpr float VOLUME_BESIDE_AN_AD = 0.15f;

using play::model;

void muteAsStored() {
    const bool muted = !muvex::persistencehelper::key(AppSession::MusicEnabled)->getbool();
    if (audiohelper::ismusicmuted() != muted) audiohelper::setmusicmuted(muted);
}

void quietenMusic() {
    if (audiohelper::ismusicmuted()) return;
    audiohelper* music = audiohelper::setmusic();
    if (music->getvolume() > VOLUME_BESIDE_AN_AD) music->volume(VOLUME_BESIDE_AN_AD);
}

bool wasAskedForReview(const GameLevelState* state) { return state && state->didShowReviewRequest(); }

// One interruption a level is enough.
bool wasInterrupted(const GameLevelState* state) {
    if (!state) return false;
    return state->didShowAd() || wasAskedForReview(state) ||
           wasAskedForReview(model()->getGameLevelStateByPlaySequence(state->getPlaySequence() - 1));
}

void saySorry() {
    const auto text = [](const char* key) { return muvex::stringhelper::get("paused", key); };
    QRVGameplayController::showCustomModalMessage(text("ad-not-available"), text("try-later"), true, false);
}

// A figure that moves above everything while the player waits.
Node* showWaiting() {
    Node* waiting = Node::create();
    nodehelper::set(waiting)->zorder(1001)->opacity(0)->add(engine::Director::get().getRunningScene());
    pelkin::addLoadingFigure(waiting, 1);
    nodehelper::set(waiting)->cascadeOpacity(true);
    muvex::actionhelper::newaction()->fadein(0.25f)->run(waiting);
    return waiting;
}

}  // namespace

// --- Between levels ---

bool QRVGameplayController::canShowAd(bool shorterInterval) {
    if (wasInterrupted(model()->getGameLevelState())) return false;
    const GameLevelId* level = model()->getGameLevelId();
    const bool amongFirst = level->getPack() == 0 && level->getLevel() <= 2;
    const int64_t waited = timehelper::getActiveMillis() - lastAdTime_ - extraAdInterval_;
    const bool longEnough =
        waited > (shorterInterval ? SHORTER_INTERVAL : INTERVAL) || (waited > INTERVAL_AFTER_A_MISS && skippedAds_ > 0);
    if (amongFirst || !longEnough) {
        ++skippedAds_;
        return false;
    }
    skippedAds_ = 0;
    return true;
}

void QRVGameplayController::showAd(bool chapterEnd) {
    if (!chapterEnd && !canShowAd(false)) return;
    const char* name = chapterEnd ? "next_chapter" : "next_level";
    if (!Ads::get().isAvailable(name)) {
        Ads::get().cache(name);
        return;
    }
    if (auto* state = model()->getGameLevelState()) state->onShowAd();
    quietenMusic();
    lastAdTime_ = timehelper::getActiveMillis();
    Ads::get().show(name);
    EventScheduler::scheduleFunction(muteAsStored, 6);
    EventScheduler::scheduleFunction([name] { Ads::get().cache(name); }, 1);
}

void QRVGameplayController::delayAds() {
    lastAdTime_ = std::max(lastAdTime_, timehelper::getActiveMillis() - LONGEST_DELAY);
}

void QRVGameplayController::refreshMusicState() { muteAsStored(); }

// --- For a reward ---

void QRVGameplayController::showVideoAd(std::function<void(bool rewarded)> onDone) {
    if (!Ads::get().isAvailable(VIDEO)) {
        saySorry();
        Ads::get().cache(VIDEO);
        onDone(false);
        return;
    }
    lastAdTime_ = timehelper::getActiveMillis();

    const auto play = [onDone = std::move(onDone), waiting = engine::RefPtr<Node>(showWaiting())](
                          Node*, muvex::Cancellable* cover) {
        audiohelper::setmusicmuted(true);
        // The first outcome counts: after the reward comes a dismissal, too.
        const auto on = [=, cover = engine::RefPtr<muvex::Cancellable>(cover)](int event, bool rewarded, bool failed) {
            const auto react = [=](muvex::Event*) {
                muteAsStored();
                if (!cover->cancel()) return;
                muvex::actionhelper::newaction()->sequence()->fadeout(0.25f)->removeself()->end()->run(waiting);
                if (failed) saySorry();
                onDone(rewarded);
            };
            nodehelper::set(waiting)->registerEventListener(event, react, true);
        };
        on(common::ADListener::EVENT_VIDEO_DID_FINISH, true, false);
        on(common::ADListener::EVENT_VIDEO_FAILED_TO_LOAD, false, true);
        on(common::ADListener::EVENT_VIDEO_DISMISSED, false, false);
        Ads::get().show(VIDEO);
    };
    pelkin::LoadingScene::fade(play, 0, {0xB3, 0xDE, 0xE7, 255}, nullptr);
}

}  // namespace quorvel
