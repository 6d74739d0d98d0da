// When the controller shows advertisements, and what the player gets for watching one.

#include "common/services/RewardedVideo.h"
#include "engine/services/Ads.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/model/events/EventScheduler.h"
#include "muvex/utils/TimerUtils.h"
#include "muvex/utils/persistencehelper.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/controller/sound/AudioManager.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/progress/AppSession.h"

namespace quorvel {

using engine::Ads;
using muvex::audiohelper;
using muvex::EventScheduler;
using muvex::timehelper;

namespace {

// Milliseconds of active time between two advertisements.
constexpr int64_t INTERVAL = 45000;
// Used when canShowAd() is asked for the shorter interval. It is less than the wait after a miss,
// so for such a caller earlier misses make no difference.
constexpr int64_t SHORTER_INTERVAL = 25000;
constexpr int64_t INTERVAL_AFTER_A_MISS = 30000;
// The most waiting time that delayAds() leaves on the clock.
constexpr int64_t LONGEST_DELAY = 40000;

constexpr float VOLUME_BESIDE_AN_AD = 0.15f;

using running::model;

// The setting stores whether music is on, so its value is turned round here. The mute state is
// touched only when it differs from the stored one.
void muteAsStored() {
    const bool muted = !muvex::persistencehelper::key(AppSession::MusicEnabled)->getbool();
    if (audiohelper::ismusicmuted() != muted) audiohelper::setmusicmuted(muted);
}

// This only lowers the volume: 0.5 becomes 0.15, while 0.1 stays as it is.
void quietenMusic() {
    if (audiohelper::ismusicmuted()) return;
    audiohelper* music = audiohelper::setmusic();
    if (music->getvolume() > VOLUME_BESIDE_AN_AD) music->volume(VOLUME_BESIDE_AN_AD);
}

// Play makes it louder, but not in a level that an advertisement has interrupted.
void endQuiet() {
    muteAsStored();
    audiohelper* music = audiohelper::setmusic();
    // A volume above the quiet level means that something else has raised it since, so it is left
    // alone.
    if (music->getvolume() > VOLUME_BESIDE_AN_AD) return;
    if (audiohelper::ismusicmuted()) {
        music->volume(AudioManager::VOLUME_BETWEEN_LEVELS);  // with which it comes back
        return;
    }
    if (music->getState() < 0) return;
    AudioManager::getInstance()->playMusicTrack(AudioManager::TrackType::Main, AudioManager::VOLUME_BETWEEN_LEVELS);
}

// Accepts null, because the search for the preceding state in wasInterrupted() may find none.
bool wasAskedForReview(const GameLevelState* state) { return state && state->didShowReviewRequest(); }

// One interruption a level is enough.
bool wasInterrupted(const GameLevelState* state) {
    if (!state) return false;
    // For the level before, only a review request counts, not an advertisement. With play sequence
    // 7, the state of 6 is looked up.
    return state->didShowAd() || wasAskedForReview(state) ||
           wasAskedForReview(model()->getGameLevelStateByPlaySequence(state->getPlaySequence() - 1));
}

void saySorry() {
    const auto text = [](const char* key) { return muvex::stringhelper::get("paused", key); };
    QRVGameplayController::showCustomModalMessage(text("ad-not-available"), text("try-later"), true, false);
}

}  // namespace

// --- Between levels ---

bool QRVGameplayController::canShowAd(bool shorterInterval) {
    // Has side effects: an answer given further down changes skippedAds_. A refusal here comes
    // before the counting and is not a miss.
    if (wasInterrupted(model()->getGameLevelState())) return false;
    const GameLevelId* level = model()->getGameLevelId();
    const bool amongFirst = level->getPack() == 0 && level->getLevel() <= 2;
    const int64_t waited = timehelper::getActiveMillis() - lastAdTime_ - extraAdInterval_;
    // After 35 s the normal interval of 45 s is not over, but one earlier miss makes 30 s enough,
    // so the answer is yes. Without a miss it is no.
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
    // The end of a chapter skips canShowAd(), and with it the interval and the count of misses.
    if (!chapterEnd && !canShowAd(false)) return;
    const char* name = chapterEnd ? "next_chapter" : "next_level";
    // With nothing ready, one is requested for a later call. lastAdTime_ stays, so the waiting
    // time already gathered is kept.
    if (!Ads::get().isAvailable(name)) {
        Ads::get().cache(name);
        return;
    }
    if (auto* state = model()->getGameLevelState()) state->onShowAd();
    quietenMusic();
    lastAdTime_ = timehelper::getActiveMillis();
    Ads::get().show(name);
    EventScheduler::scheduleFunction(endQuiet, 6);
    // The name points to a string literal, which outlives this call, so the delayed function may
    // keep the bare pointer.
    EventScheduler::scheduleFunction([name] { Ads::get().cache(name); }, 1);
}

void QRVGameplayController::delayAds() {
    // Caps the time already waited at 40 s. At 100 s with the last advertisement at 0, lastAdTime_
    // becomes 60 s, and the normal interval needs just over 5 s more. A last time of 80 s would
    // stay, since the clock is never set back.
    lastAdTime_ = std::max(lastAdTime_, timehelper::getActiveMillis() - LONGEST_DELAY);
}

void QRVGameplayController::refreshMusicState() { muteAsStored(); }

// --- For a reward ---

void QRVGameplayController::showVideoAd(std::function<void(bool rewarded)> onDone) {
    const common::RewardedVideo video{muteAsStored, saySorry, std::move(onDone)};
    // A video that was shown restarts the interval between levels too. skippedAds_ keeps its
    // value.
    if (video.show()) lastAdTime_ = timehelper::getActiveMillis();
}

}  // namespace quorvel
