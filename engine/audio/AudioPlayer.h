#pragma once

#include <functional>
#include <memory>
#include <string>

namespace engine {

// Plays sound files, many at a time. Ids of ended, stopped and unknown sounds are accepted everywhere.
// In a scripted run time passes by the frame, without a sound device.
class AudioPlayer {
public:
    static constexpr int INVALID = -1;
    enum class State { Error = -1, Starting = 0, Playing = 1, Paused = 2 };

    static AudioPlayer& get();
    AudioPlayer();
    ~AudioPlayer();

    int play(const std::string& file, bool loop = false, float volume = 1);  // the sound's id, or INVALID
    void stop(int id);
    void stopAll();
    void pause(int id);
    void resume(int id);
    void pauseAll();
    void resumeAll();

    void setVolume(int id, float volume);  // 0 to 1
    float getVolume(int id) const;
    void setCurrentTime(int id, float seconds);
    float getCurrentTime(int id) const;  // -1 for a dead id
    float getDuration(int id) const;     // -1 for a dead id
    State getState(int id) const;
    int getPlayingCount() const;

    // The callback comes at the start of a later frame, with whether the file can be played.
    void preload(const std::string& file, std::function<void(bool ok)> callback = {});
    void uncache(const std::string& file);

    // Called by the frame: lets time pass (off screen) and forgets what has ended.
    void update(float dt);
    // Opens the sound device, or none for a scripted run. Without a device that works, sounds run silently.
    void open(bool offscreen);
    void close();

private:
    struct Sounds;
    std::unique_ptr<Sounds> sounds_;
};

}  // namespace engine
