/*
 * Plays, fades and mutes sounds and music through one shared object that remembers a current
 * sound. Calls such as play or set choose that sound, and the calls chained after them act on it.
 * Looped effects and the music are remembered with path and volume, because muting really stops
 * them and unmuting plays them again under new ids. Whatever runs later, such as a fade, must find
 * its sound through a bookmark or an id, since the current sound may have changed by then.
 */
#include "muvex/audio/audiohelper.h"

#include "engine/actions/GroupActions.h"
#include "engine/actions/StepActions.h"
#include "engine/audio/AudioPlayer.h"
#include "engine/base/Dictionary.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/model/events/EventScheduler.h"
#include "muvex/model/state/GameplaySession.h"
#include "muvex/view/GameplayScene.h"

namespace muvex {

using engine::AudioPlayer;
using State = AudioPlayer::State;

namespace {

AudioPlayer& player() { return AudioPlayer::get(); }

MainGameLoop* currentLoop() {
    auto* session = GameplaySession::getInstance();
    return session ? session->getLoop() : nullptr;
}

// Silent until it really plays, so that its first moments aren't lost; then the callback gets its id.
void callWhenPlaying(MainGameLoop* loop, const std::string& path, int id, const std::function<void(int)>& callback) {
    // Restores the volume and hands the result on through the scheduler with no delay, so the
    // callback isn't run from inside the loop's update.
    auto report = [id, callback](bool playing) {
        player().setVolume(id, 1);
        EventScheduler::scheduleFunction([callback, result = playing ? id : AudioPlayer::INVALID] { callback(result); },
                                         0);
    };
    // Without a loop nobody can watch the state, so the sound is taken as playing and isn't
    // silenced.
    if (!loop) return report(true);
    player().setVolume(id, 0);
    loop->addUpdatable(
        engine::TextObject::create(path), [](float) {},
        [id, report] {
            // Checked again until the player says Playing or Error; in both cases the waiting
            // ends, and after an error the callback gets INVALID.
            const State state = player().getState(id);
            if (state == State::Playing || state == State::Error) report(state == State::Playing);
            return state != State::Playing && state != State::Error;
        });
}

}  // namespace

audiohelper audiohelper::instance;

audiohelper* audiohelper::set(int id) {
    instance.id_ = id;
    // Muted music may have the id INVALID, and so has an effect that wasn't played. Without the
    // first test such an effect would pass for the music.
    instance.musicIsCurrent_ = id != AudioPlayer::INVALID && instance.music_ && instance.music_->id == id;
    return &instance;
}

audiohelper* audiohelper::setmusic() {
    set(instance.music_ ? instance.music_->id : AudioPlayer::INVALID);
    // Set directly, because the test in set would deny music that was started while muted.
    instance.musicIsCurrent_ = instance.music_ != nullptr;
    return &instance;
}

std::function<audiohelper*()> audiohelper::bookmark() {
    // Music is remembered as an object and not by its id. If it plays as 4 and is muted and
    // unmuted, it may go on as 9, and the bookmark follows it there.
    const AtomicRef<SoundState*> music = instance.musicIsCurrent_ ? instance.music_.get() : nullptr;
    return [music, id = instance.id_] {
        if (!music) return set(id);
        // If other music has taken over, the bookmark still leads to the old one by its last id.
        return music == instance.music_ ? setmusic() : set(music->id);
    };
}

bool audiohelper::exists(int id) { return player().getState(id) != State::Error; }

audiohelper* audiohelper::play(const std::string& path, bool loop, bool obeyMute) {
    // Music passes false for obeyMute, as it has a mute of its own.
    if (instance.sfxMuted_ && obeyMute) return set(AudioPlayer::INVALID);
    set(player().play(path, loop, 1));
    // Only loops are remembered, so that unmuting can start them again; a short effect is simply
    // over.
    if (loop) instance.looped_.emplace_back(autoreleased(new SoundState(path, instance.id_)));
    return &instance;
}

audiohelper* audiohelper::playmusic(const std::string& path, bool stopPrevious) {
    if (instance.musicMuted_) {
        // The music is noted without being played, so that unmuting can start it.
        instance.music_ = autoreleased(new SoundState(path, AudioPlayer::INVALID));
        return setmusic();
    }
    if (instance.music_ && stopPrevious) player().stop(instance.music_->id);
    play(path, true, false);
    // The looped play above has just appended its entry. It moves from the effects to the music,
    // or else muting the effects would stop the music, too.
    instance.music_ = instance.looped_.back();
    instance.looped_.pop_back();
    return setmusic();
}

audiohelper* audiohelper::play(const std::string& path, float from, float to, MainGameLoop* loop, engine::Node* node) {
    if (instance.sfxMuted_) return set(AudioPlayer::INVALID);
    auto start = [from, to, node = AtomicRef<engine::Node*>(node)](int id) {
        // The callback also comes when loading has failed, with an id that doesn't play.
        if (player().getState(id) != State::Playing) return;
        set(id)->time(from);
        auto* session = GameplaySession::getInstance();
        // The caller's node carries the action; without one the scene of the session does, and
        // without a session there is none.
        engine::Node* stage = node ? node.get() : session ? session->getScene() : nullptr;
        if (stage) stage->runAction(fadein(2));
        // From 12 to 20 it plays for 8 seconds. An end of 0 or less sets no stop.
        if (to > 0) EventScheduler::scheduleFunction([id] { player().stop(id); }, to - from);
        // Some files jump back to their start when they begin to sound.
        EventScheduler::scheduleFunction([id, from] { player().setCurrentTime(id, from); }, 0);
    };
    return preloadAndPlay(loop, path, start, false, false);
}

audiohelper* audiohelper::preload(const std::string& path) {
    player().preload(path);
    return &instance;
}

audiohelper* audiohelper::preloadAndPlay(MainGameLoop* loop, const std::string& path, std::function<void(int)> callback,
                                         bool music, bool stopPrevious) {
    player().preload(path, [=, loop = AtomicRef<MainGameLoop*>(loop)](bool loaded) {
        int id = AudioPlayer::INVALID;
        // Loading may end much later, so playing and the choice of the current sound happen in
        // here, not before the function returns.
        if (loaded && music) {
            playmusic(path, stopPrevious);
            // Valid in both cases, as playmusic sets the music even when muted; its id is then
            // INVALID.
            id = instance.music_->id;
        } else if (loaded) {
            id = player().play(path, false, 1);
        }
        // Nothing will ever play, so there is nothing to wait for and the callback is told
        // directly.
        if (id == AudioPlayer::INVALID) return callback(id);
        callWhenPlaying(loop ? loop.get() : currentLoop(), path, id, callback);
    });
    return &instance;
}

int audiohelper::registerpath(const std::string& path) {
    instance.paths_.push_back(path);
    // The index of the new entry. Paths are only appended, so an index stays good.
    return static_cast<int>(instance.paths_.size()) - 1;
}

audiohelper* audiohelper::playpath(int index, bool loop) {
    if (!Assertion::make(index >= 0 && index < static_cast<int>(instance.paths_.size()))) return &instance;
    return play(instance.paths_[static_cast<size_t>(index)], loop, true);
}

int audiohelper::getState() const { return static_cast<int>(player().getState(id_)); }

void audiohelper::setVolumeOf(int id, float volume) {
    player().setVolume(id, volume);
    // The volume is noted with the loop as well, so that unmuting can bring it back.
    for (const auto& sound : instance.looped_) {
        if (sound->id == id) sound->volume = volume;
    }
}

audiohelper* audiohelper::volume(float volume) {
    setVolumeOf(id_, volume);
    // Music isn't among the loops, so its volume is noted separately. This works while it is
    // muted, too.
    if (musicIsCurrent_) music_->volume = volume;
    return this;
}

float audiohelper::getvolume() const {
    // Muted music has no sound to ask, so the noted volume answers.
    return musicIsCurrent_ && musicMuted_ ? music_->volume : player().getVolume(id_);
}

audiohelper* audiohelper::time(float seconds) {
    player().setCurrentTime(id_, seconds);
    return this;
}

float audiohelper::getduration() const { return player().getDuration(id_); }

audiohelper* audiohelper::stop() {
    player().stop(id_);
    // Otherwise the next unmuting would start the stopped loop again.
    forgetLooped(id_);
    return this;
}

void audiohelper::forgetLooped(int id) {
    std::erase_if(looped_, [id](const auto& sound) { return sound->id == id; });
}

engine::Action* audiohelper::fadein(float seconds) { return fadeto(1, seconds); }

engine::Action* audiohelper::fadeto(float volume, float seconds) {
    // The starting volume is that of the current sound now, not when the action runs. Each step
    // makes the bookmarked sound the current one again, so later code has to choose its own sound
    // first.
    return engine::FloatAction::create(seconds, instance.getvolume(), volume,
                                       [sound = bookmark()](float now) { sound()->volume(now); });
}

engine::Action* audiohelper::fadeoutandstop(float seconds) {
    // There is no action for a sound that is gone, so callers must be ready for null.
    if (!exists(instance.id_)) return nullptr;
    auto* fade = static_cast<engine::FloatAction*>(fadeto(0, seconds));
    // Unmuting starts also stopped music again, and then it has to be heard.
    auto* end =
        engine::Call::create([sound = bookmark(), before = instance.getvolume()] { sound()->stop()->volume(before); });
    return engine::Sequence::create({fade, end});
}

audiohelper* audiohelper::setsfxmuted(bool muted) {
    instance.sfxMuted_ = muted;
    if (muted) {
        for (const auto& sound : instance.looped_) {
            // Saved before the stop. A sound that no longer exists keeps the volume noted earlier,
            // so muting twice doesn't lose it.
            if (exists(sound->id)) sound->volume = player().getVolume(sound->id);
            player().stop(sound->id);
        }
        return set(AudioPlayer::INVALID);
    }
    // The list is taken out first, because play appends a new entry for each loop; otherwise the
    // list would grow while it is being read.
    for (const auto& sound : std::exchange(instance.looped_, {})) {
        player().stop(sound->id);  // it may play, if nothing was muted
        play(sound->path, true, true);
        // After play, the current id is that of the restarted sound, whose new entry gets the old
        // volume here.
        setVolumeOf(instance.id_, sound->volume);
    }
    return &instance;
}

audiohelper* audiohelper::setmusicmuted(bool muted) {
    instance.musicMuted_ = muted;
    const auto& music = instance.music_;
    if (!music) return &instance;
    // Stopped in either case, so that unmuting music that already plays doesn't make it sound
    // twice.
    player().stop(music->id);
    if (!muted) music->id = player().play(music->path, true, music->volume);
    // The music may have a new id, and the current sound has to take it over if it is the music.
    return instance.musicIsCurrent_ ? setmusic() : &instance;
}

audiohelper* audiohelper::togglemutesfx() { return setsfxmuted(!instance.sfxMuted_); }

audiohelper* audiohelper::togglemutemusic() { return setmusicmuted(!instance.musicMuted_); }

}  // namespace muvex
