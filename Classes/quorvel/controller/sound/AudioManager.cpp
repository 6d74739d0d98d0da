/*
 * Fits the music's volume to whether a level is being played, and answers game events with
 * vibrations. init() needs a running session: it applies the stored settings, registers the
 * vibrations and has the session's loop check the state of play each second, which reaches
 * playMusicTrack() through a timed switch. The manager outlives sessions, so leaveSession() has to
 * undo these ties before the next init().
 */
#include "quorvel/controller/sound/AudioManager.h"

#include "muvex/audio/audiohelper.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/jni.h"
#include "muvex/utils/persistencehelper.h"
#include "muvex/utils/render/ActionUtils.h"
#include "quorvel/QRVGameplaySession.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/controller/Running.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/progress/AppSession.h"
#include "quorvel/view/QRVGameplayScene.h"

namespace quorvel {

using muvex::audiohelper;
using muvex::EventDispatcher;
using muvex::persistencehelper;
namespace jni = muvex::jni;

namespace {

// Indexed by TrackType, so the order must follow that enum.
constexpr const char* TRACKS[] = {"audio/puzzle-corrected.mp3", "audio/puzzle-lowpass.mp3"};

constexpr float VOLUME_IN_PLAY = 1;

// Null when there is nothing to fade.
void runFade(engine::Action* fade) {
    const auto* session = QRVGameplaySession::getInstance();
    // The fade needs a node to run on, which is the session's scene; without a session it is
    // dropped.
    if (fade && session) muvex::actionhelper::newaction()->custom(fade)->easesineout()->run(session->getScene());
}

// A level that an advertisement has interrupted stays quiet.
bool isInPlay() {
    const auto* session = QRVGameplaySession::getInstance();
    if (session->getController()->isNotPlaying()) return false;
    const auto* level = session->getModel()->getGameLevelState();
    return !level || !level->didShowAd();
}

void onVibration(engine::Ref* owner, int event, std::function<void()> vibrate) {
    EventDispatcher::registerListener(event, owner, [vibrate = std::move(vibrate)](muvex::Event*) {
        // Asked at each event, not at registration, so a change of the setting counts from the
        // next event on.
        if (running::controller()->isVibrationEnabled()) vibrate();
    });
}

}  // namespace

AudioManager* AudioManager::getInstance() {
    static AudioManager* const instance = new AudioManager;  // lives to the end of the process
    return instance;
}

void AudioManager::init() {
    jni::initializeSelectionVibrationFeedback();
    if (!persistencehelper::key(AppSession::MusicEnabled)->getbool()) audiohelper::setmusicmuted(true);
    if (!persistencehelper::key(AppSession::SfxEnabled)->getbool()) audiohelper::setsfxmuted(true);

    vibrationSupported_ = jni::isSelectionVibrationFeedbackSupported();
    // The first time, the setting takes what the device can do. Later starts leave the stored
    // choice alone.
    if (persistencehelper::key(AppSession::FirstTimePlay)->getbool()) {
        persistencehelper::key(AppSession::VibrationEnabled)->setbool(vibrationSupported_);
    }
    if (vibrationSupported_) registerVibrations();

    const auto* session = QRVGameplaySession::getInstance();
    inPlay_ = muvex::TimedSwitch<bool>::create(
        session->getScene(),
        [this](bool inPlay) { playMusicTrack(TrackType::Main, inPlay ? VOLUME_IN_PLAY : VOLUME_BETWEEN_LEVELS); }, 0.5f,
        false);
    auto* everySecond = muvex::LoopableAdditionContext<float>::create();
    // leaveSession() finds the updatable by this owner.
    everySecond->owner = this;
    everySecond->interval = 1;
    everySecond->callback = [this](float) { inPlay_->set(isInPlay()); };
    session->getLoop()->addUpdatable(everySecond);
}

void AudioManager::leaveSession() {
    EventDispatcher::deleteListeners(this);
    // Removed before inPlay_ is emptied, since the callback uses that without a check.
    if (const auto* session = QRVGameplaySession::getInstance()) session->getLoop()->removeUpdatable(this);
    if (const auto inPlay = std::exchange(inPlay_, nullptr)) inPlay->stop();
    // A load still under way would otherwise make playMusicTrack() turn away the next session's
    // calls.
    loading_ = false;
}

void AudioManager::registerVibrations() {
    onVibration(this, QrvEvent::ON_BOARD_MOVE_BLOCK_LEFT, jni::vibrateSelectionFeedback);
    onVibration(this, QrvEvent::ON_BOARD_MOVE_BLOCK_RIGHT, jni::vibrateSelectionFeedback);
    onVibration(this, QrvEvent::ON_LEVEL_COMPLETE, [] {
        jni::vibrateFeedback(1);
        // Comes half a second after the first vibration and doesn't ask for the setting again.
        muvex::EventScheduler::scheduleFunction(jni::vibreateSuccessFeedback, 0.5f);
    });
    onVibration(this, QrvEvent::ON_BLOCK_STOPPEDSPEEDMOVE, [] { jni::vibrateFeedback(2); });
    onVibration(this, QrvEvent::ON_LEVEL_GAMEOVER, [] { jni::vibrateFeedback(3); });
}

void AudioManager::playMusicTrack(TrackType track, float volume) {
    // A call during loading is dropped, not kept for later, and its volume with it.
    if (loading_) return;
    const auto index = static_cast<std::size_t>(track);
    // A negative value becomes a huge one in the cast, so this one comparison catches both ends.
    if (!muvex::Assertion::make(index < std::size(TRACKS))) return;

    audiohelper::setmusic();
    // With a state of 0 or more only the volume is faded, and the track asked for makes no
    // difference. A negative one leads to loading.
    if (audiohelper::helper()->getState() >= 0) {
        runFade(audiohelper::fadeto(volume, 0.5f));
        return;
    }
    // Set before the call, so that a callback which comes at once isn't overwritten.
    loading_ = true;
    audiohelper::preloadAndPlay(
        nullptr, TRACKS[index], [this](int) { loading_ = false; }, true, false);
}

}  // namespace quorvel
