#pragma once

#include "muvex/model/core/vars/AtomicRef.h"

#include <functional>
#include <string>
#include <vector>

namespace engine {
class Action;
class Node;
}  // namespace engine

namespace muvex {

class MainGameLoop;

// A sound that may have to be started again.
class SoundState : public engine::Ref {
public:
    SoundState(std::string path, int id) : path(std::move(path)), id(id) {}

    std::string path;
    float volume = 1;
    int id;  // −1: not playing
};

// Sounds and music of the game. What is started last is the current sound, and the calls that follow are about it:
//
//     audiohelper::play("audio/drop.mp3", false, true)->volume(0.4f);
class audiohelper {
public:
    static audiohelper* helper() { return &instance; }

    // A sound that the mute suppresses leaves none current.
    static audiohelper* play(const std::string& path, bool loop, bool obeyMute);
    // Music loops, and plays also while effects are muted. While music is muted it waits for that to end, and is
    // current all the same: it will start at the volume that it is given meanwhile.
    static audiohelper* playmusic(const std::string& path, bool stopPrevious);
    // From one second to another. With `to` 0 it plays to its end.
    static audiohelper* play(const std::string& path, float from, float to, MainGameLoop* loop, engine::Node* node);
    static audiohelper* preload(const std::string& path);
    // Starts as soon as it can be heard and then calls back with its id, or with −1 when it can't be.
    // Without a loop that of the current session watches over it.
    static audiohelper* preloadAndPlay(MainGameLoop* loop, const std::string& path, std::function<void(int)> callback,
                                       bool music, bool stopPrevious);

    // Sounds by number, in the order in which they were registered.
    static int registerpath(const std::string& path);
    static audiohelper* playpath(int index, bool loop);

    // Choose the current sound; −1 is none, and then nothing below does anything.
    static audiohelper* set(int id);
    static audiohelper* setmusic();
    static bool exists(int id);

    int get() const { return id_; }
    int getState() const;               // −1 ended or unknown, 0 starting, 1 playing, 2 paused
    audiohelper* volume(float volume);  // 0 to 1
    float getvolume() const;
    audiohelper* time(float seconds);
    float getduration() const;  // seconds
    audiohelper* stop();

    // Actions that change the current sound. Run them on any node; null when there is nothing to fade out.
    static engine::Action* fadein(float seconds);
    static engine::Action* fadeto(float volume, float seconds);
    static engine::Action* fadeoutandstop(float seconds);

    // Muting stops what loops, and unmuting starts it again at the volume it had.
    static bool issfxmuted() { return instance.sfxMuted_; }
    static bool ismusicmuted() { return instance.musicMuted_; }
    static audiohelper* setsfxmuted(bool muted);
    static audiohelper* setmusicmuted(bool muted);
    static audiohelper* togglemutesfx();
    static audiohelper* togglemutemusic();

private:
    static audiohelper instance;

    // Also what a looped sound comes back with after muting.
    static void setVolumeOf(int id, float volume);
    // Gives a way back to the current sound that still leads to the music after muting has changed its id.
    static std::function<audiohelper*()> bookmark();
    void forgetLooped(int id);

    int id_ = -1;
    bool musicIsCurrent_ = false;  // muted music has no id to tell it by
    bool sfxMuted_ = false;
    bool musicMuted_ = false;
    std::vector<AtomicRef<SoundState*>> looped_;  // without the music
    AtomicRef<SoundState*> music_;
    std::vector<std::string> paths_;
};

}  // namespace muvex
