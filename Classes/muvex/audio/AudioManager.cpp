/*
 * Plays single sounds through the engine's player and fades their volumes with actions on a node
 * of the caller. A map from sound to running fade ensures that one fade at a time steers a sound.
 * The music part works apart from this: it only counts a volume down or up as the scheduler calls
 * it. Fades and scheduled functions hold a plain pointer to the manager, so the destructor has to
 * end both.
 */
#include "muvex/audio/AudioManager.h"

#include "engine/actions/GroupActions.h"
#include "engine/actions/StepActions.h"
#include "engine/audio/AudioPlayer.h"
#include "engine/frame/Current.h"
#include "engine/scene/Node.h"
#include "muvex/audio/UpdateIntervalAction.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/utils/Assertion.h"

#include <cmath>

namespace muvex {

using engine::AudioPlayer;

AudioManager* AudioManager::instance = nullptr;

AudioManager::AudioManager() {
    // There may be only one manager at a time.
    Assertion::make(instance == nullptr);
    instance = this;
}

AudioManager::~AudioManager() {
    // The map is emptied first, so nothing that happens while the actions stop can disturb the
    // loop.
    for (const auto& [id, fade] : std::exchange(fades_, {})) {
        if (auto* node = fade->getTarget()) node->stopAction(fade);  // it would call this manager
    }
    if (scheduler_) scheduler_->unscheduleAll(this);
    if (instance == this) instance = nullptr;
}

bool AudioManager::init() {
    nextSong_.clear();
    return true;
}

bool AudioManager::isMuted() const { return audiohelper::issfxmuted(); }

void AudioManager::toggleMute() { Assertion::fail(); }

int AudioManager::playSound(const std::string& path, bool loop) {
    return isMuted() ? AudioPlayer::INVALID : AudioPlayer::get().play(path, loop, 1);
}

void AudioManager::stopSound(int id) {
    if (!isMuted()) AudioPlayer::get().stop(id);
}

void AudioManager::setSoundVolume(int id, float volume) { AudioPlayer::get().setVolume(id, volume); }

void AudioManager::fadeSoundVolume(int id, float target, float seconds, engine::Node* node) {
    if (const auto running = fades_.find(id); running != fades_.end()) {
        const AtomicRef<engine::Action*> fade = running->second;
        // A stopped sequence doesn't reach its end call, so the old entry stays until the new fade
        // overwrites it below.
        if (auto* owner = fade->getTarget()) owner->stopAction(fade);
    }
    // The starting volume is read once, here. From 0.8 to 0.2, a progress of 0.5 gives 0.5.
    const auto setVolume = [this, id, from = AudioPlayer::get().getVolume(id), target](float progress) {
        setSoundVolume(id, std::lerp(from, target, progress));
    };
    auto* fade = UpdateIntervalAction::create(seconds, setVolume);
    // Runs after the last volume step and removes the finished fade from the map.
    auto* end = engine::Call::create([this, id] { fades_.erase(id); });
    auto* sequence = engine::Sequence::create({fade, end});
    fades_[id] = sequence;
    node->runAction(sequence);
}

bool AudioManager::isLoading() const { return fading_ && scheduler_ && scheduler_ == engine::Current::scheduler(); }

void AudioManager::onFadeOutBackgroundMusic(float dt) {
    // The volume falls by 1 per second, so a full fade takes one second.
    musicVolume_ -= dt;
    if (musicVolume_ > 0 || !scheduler_) return;
    musicVolume_ = 0;
    // Ends the calls of this function before another may be scheduled.
    scheduler_->unscheduleAll(this);
    if (nextSong_.empty()) {
        fading_ = false;
        scheduler_.reset();
    } else {
        scheduler_->schedule(this, "fade in", {}, false, [this](float dt) { onFadeInBackgroundMusic(dt); });
    }
}

void AudioManager::onFadeInBackgroundMusic(float dt) {
    musicVolume_ += dt;
    if (musicVolume_ < 1) return;
    // The last step may overshoot, so the volume is set to exactly 1.
    musicVolume_ = 1;
    fading_ = false;
    if (scheduler_) scheduler_->unscheduleAll(this);
    scheduler_.reset();
}

}  // namespace muvex
