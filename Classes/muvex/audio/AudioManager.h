#pragma once

#include "engine/frame/Action.h"
#include "engine/frame/Scheduler.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/utils/collections/Map.h"

#include <functional>
#include <string>

namespace muvex {

// The older way to play a sound; new code uses audiohelper. A game makes one when it starts.
class AudioManager : public engine::Ref {
public:
    static AudioManager* getInstance() { return instance; }  // null before that

    AudioManager();
    ~AudioManager() override;
    virtual bool init();

    int playSound(const std::string& path, bool loop);  // its id, −1 while effects are muted
    void stopSound(int id);
    void setSoundVolume(int id, float volume);
    // On the node; a new fade of the same sound takes the place of the old one.
    void fadeSoundVolume(int id, float target, float seconds, engine::Node* node);

    bool isMuted() const;
    void toggleMute();  // not here: use audiohelper::togglemutesfx

    // The old music channel, which makes no sound any more. Its fades still keep their books.
    void playBackgroundSong(const std::string&) {}
    void setScheduler(engine::Scheduler* scheduler) { scheduler_ = scheduler; }
    bool isLoading() const;
    void onFadeOutBackgroundMusic(float dt);
    void onFadeInBackgroundMusic(float dt);
    void onPlaySoundEvent(engine::Ref*) {}
    void onPlaySongEvent(engine::Ref*) {}

private:
    static AudioManager* instance;

    std::string nextSong_;
    AtomicRef<engine::Scheduler*> scheduler_;
    float musicVolume_ = 1;
    bool fading_ = false;
    Map<int, AtomicRef<engine::Action*>> fades_;  // by sound
};

}  // namespace muvex
