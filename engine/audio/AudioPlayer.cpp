#include "engine/audio/AudioPlayer.h"

#include "engine/audio/Recording.h"
#include "engine/base/Log.h"
#include "engine/base/LogOnce.h"
#include "engine/frame/BackgroundWork.h"
#include "engine/frame/MainThreadQueue.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include <fcntl.h>
#include <unistd.h>

#include <map>
#include <numeric>

namespace engine {

namespace {

constexpr int SILENT_RATE = 44100;             // samples a second that are mixed without a sound device
constexpr std::size_t QUICK_FILE = 128 << 10;  // bytes that are decoded without a hitch in the picture
constexpr float SHORT_SOUND = 20;              // seconds; longer ones leave the memory once nobody plays them
constexpr ALCint MOST_AT_ONCE = 1024;

// The decoder plays what there is of such a file without a word. Only these two formats tell where they end.
bool breaksOff(const Bytes& file) {
    const auto has = [&file](const char* mark, std::size_t at) {
        return at + 4 <= file.size() && std::equal(mark, mark + 4, file.data() + at);
    };
    if (has("RIFF", 0) && file.size() >= 8) {
        constexpr std::size_t UNKNOWN = 0x7F000000;  // and above: it was written as a stream
        std::size_t rest = 0;
        for (int i = 7; i >= 4; --i) rest = rest << 8 | file[i];
        return rest < UNKNOWN && rest > file.size();
    }
    if (!has("OggS", 0)) return false;

    // The head of each page ends with the number of its pieces, whose lengths follow.
    constexpr std::size_t HEAD = 27, FLAGS = 5, LAST_PAGE = 4;
    for (std::size_t page = 0; has("OggS", page) && page + HEAD <= file.size();) {
        const bool isLast = file[page + FLAGS] & LAST_PAGE;
        const std::size_t body = page + HEAD + file[page + HEAD - 1];
        if (body > file.size()) break;
        page = std::accumulate(file.data() + page + HEAD, file.data() + body, body);
        if (isLast) return page > file.size();
    }
    return true;
}

// While it lives, nothing reaches the terminal as an error. The system's sound libraries write a line there for every
// device that they miss.
class Hush {
public:
    Hush() : terminal_(dup(STDERR_FILENO)) {
        const int nowhere = ::open("/dev/null", O_WRONLY | O_CLOEXEC);
        if (terminal_ >= 0 && nowhere >= 0) dup2(nowhere, STDERR_FILENO);
        if (nowhere >= 0) ::close(nowhere);
    }
    Hush(const Hush&) = delete;
    ~Hush() {
        if (terminal_ < 0) return;
        dup2(terminal_, STDERR_FILENO);
        ::close(terminal_);
    }

private:
    const int terminal_;
};

// One sound file in the mixer's memory, shared by all that play it.
struct Clip {
    enum class State { Loading, Ready, Broken };

    State state = State::Loading;
    ALuint buffer = 0;
    int rate = 0;
    int length = 0;  // samples of each channel
    bool played = false;
    std::vector<std::function<void(bool ok)>> waiting;  // for the end of loading

    Clip() = default;
    Clip(const Clip&) = delete;
    ~Clip() { leaveDevice(); }
    void leaveDevice() {
        if (buffer) alDeleteBuffers(1, &buffer);
        buffer = 0;
    }

    float seconds() const { return rate ? static_cast<float>(length) / static_cast<float>(rate) : 0; }

    void fill(const Recording& recording) {
        state = State::Broken;
        if (recording.empty()) return;
        alGetError();
        alGenBuffers(1, &buffer);
        alBufferData(buffer, recording.channels == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16, recording.samples.data(),
                     static_cast<ALsizei>(recording.samples.size() * sizeof(std::int16_t)), recording.rate);
        if (alGetError() != AL_NO_ERROR) return;
        rate = recording.rate;
        length = static_cast<int>(recording.samples.size()) / recording.channels;
        state = State::Ready;
    }
};

struct Sound {
    std::shared_ptr<Clip> clip;
    ALuint source = 0;  // 0 until the clip is there
    bool loop = false;
    float volume = 1;
    float time = 0;       // seconds from which it begins
    bool paused = false;  // by itself
    bool held = false;    // together with all others

    Sound() = default;
    Sound(const Sound&) = delete;
    ~Sound() { leaveDevice(); }
    void leaveDevice() {
        if (!source) return;
        alGetSourcef(source, AL_SEC_OFFSET, &time);
        alDeleteSources(1, &source);
        source = 0;
    }

    bool isStill() const { return paused || held; }

    bool hasEnded() const {
        if (!source) return clip->state != Clip::State::Loading;
        ALint state = AL_STOPPED;
        alGetSourcei(source, AL_SOURCE_STATE, &state);
        return state == AL_STOPPED;
    }

    // Without a free source it counts as ended.
    void begin() {
        if (clip->state != Clip::State::Ready) return;
        alGenSources(1, &source);
        if (!source) return log("Too many sounds at once");
        clip->played = true;
        alSourcei(source, AL_BUFFER, static_cast<ALint>(clip->buffer));
        alSourcei(source, AL_LOOPING, loop);
        alSourcef(source, AL_GAIN, volume);
        seek(time);
        if (!isStill()) alSourcePlay(source);
    }

    void setVolume(float wished) {
        volume = std::fmin(std::fmax(wished, 0.0f), 1.0f);
        if (source) alSourcef(source, AL_GAIN, volume);
    }

    void seek(float seconds) {
        time = seconds;
        if (!source) return;
        const double sample = std::clamp<double>(static_cast<double>(seconds) * clip->rate, 0, clip->length - 1);
        alSourcei(source, AL_SAMPLE_OFFSET, static_cast<ALint>(sample));
    }

    void applyPause() {
        if (source) (isStill() ? alSourcePause : alSourcePlay)(source);
    }
};

}  // namespace

struct AudioPlayer::Sounds {
    ALCdevice* device = nullptr;
    ALCcontext* context = nullptr;
    bool silent = false;   // time passes by the frame, and nobody hears it
    double due = 0;        // samples that are still to be mixed then
    bool audible = false;  // there was a sound device at the start
    float unasked = 0;     // seconds since it was last asked whether it is back
    int lastId = INVALID;
    std::map<int, Sound> playing;
    std::map<std::string, std::shared_ptr<Clip>> clips;  // by the path on the disk

    static ALCdevice* findDevice() {
        const Hush hush;
        return alcOpenDevice(nullptr);
    }

    void openSilently() {
        silent = open(alcLoopbackOpenDeviceSOFT(nullptr), {ALC_FREQUENCY, SILENT_RATE, ALC_FORMAT_CHANNELS_SOFT,
                                                           ALC_MONO_SOFT, ALC_FORMAT_TYPE_SOFT, ALC_FLOAT_SOFT});
        if (!silent) logError("Sounds can't be played");
    }

    bool open(ALCdevice* opened, std::vector<ALCint> attributes) {
        device = opened;
        if (!device) return false;
        const Hush hush;
        attributes.insert(attributes.end(), {ALC_MONO_SOURCES, MOST_AT_ONCE, 0});
        context = alcCreateContext(device, attributes.data());
        if (context && alcMakeContextCurrent(context)) return true;
        close();
        return false;
    }

    void close() {
        playing.clear();
        clips.clear();
        alcMakeContextCurrent(nullptr);
        if (context) alcDestroyContext(std::exchange(context, nullptr));
        if (device) alcCloseDevice(std::exchange(device, nullptr));
        silent = false;
    }

    // A sound server that is restarted takes everything with it. Until it is back, sounds go on silently.
    void followDevice(float dt) {
        if (!audible) return;
        if (!silent) {
            ALCint connected = ALC_TRUE;
            alcGetIntegerv(device, ALC_CONNECTED, 1, &connected);
            if (!connected) moveTo(findDevice());
            return;
        }
        constexpr float SECONDS_BETWEEN = 2;
        unasked += dt;
        if (unasked < SECONDS_BETWEEN) return;
        unasked = 0;
        if (ALCdevice* back = findDevice()) moveTo(back);
    }

    // All files are loaded anew. A lost device has ended every sound; music, which never ends, begins again.
    void moveTo(ALCdevice* next) {
        std::erase_if(playing, [](auto& entry) { return entry.second.hasEnded() && !entry.second.loop; });
        auto sounds = std::exchange(playing, {});
        auto loaded = std::exchange(clips, {});
        for (auto& [id, sound] : sounds) sound.leaveDevice();
        for (auto& [path, clip] : loaded) clip->leaveDevice();
        close();
        if (!open(next, {})) openSilently();

        playing = std::move(sounds);
        for (auto& [path, clip] : loaded) {
            const auto again = load(path, true);
            if (!again) continue;
            again->waiting = std::move(clip->waiting);
            for (auto& [id, sound] : playing)
                if (sound.clip == clip) sound.clip = again;
        }
    }

    Sound* find(int id) {
        const auto found = playing.find(id);
        return found == playing.end() || found->second.hasEnded() ? nullptr : &found->second;
    }

    // Null when the file is missing or empty.
    std::shared_ptr<Clip> load(const std::string& file, bool inBackground) {
        const std::string path = Files::get().fullPath(file);
        if (const auto known = clips.find(path); known != clips.end()) return known->second;
        Bytes content = Files::get().readBytes(file);
        if (content.empty()) {
            logErrorOnce(file, "The sound %s is empty", file.c_str());  // a missing one is logged by its reader
            return nullptr;
        }

        if (breaksOff(content)) logErrorOnce(file, "The sound %s breaks off", file.c_str());

        auto clip = clips[path] = std::make_shared<Clip>();
        if (!inBackground && content.size() <= QUICK_FILE) {
            finish(*clip, decodeSound(content), file);
            return clip;
        }
        auto recording = std::make_shared<Recording>();
        BackgroundWork::add([recording, content = std::move(content)] { *recording = decodeSound(content); },
                            [this, recording, file, loading = std::weak_ptr(clip)] {
                                // It is gone when the player was closed meanwhile.
                                if (const auto clip = loading.lock()) finish(*clip, *recording, file);
                            });
        return clip;
    }

    void finish(Clip& clip, const Recording& recording, const std::string& file) {
        clip.fill(recording);
        if (clip.state == Clip::State::Broken) logErrorOnce(file, "The sound %s can't be played", file.c_str());
        for (auto& [id, sound] : playing)
            if (sound.clip.get() == &clip) sound.begin();
        for (auto& callback : std::exchange(clip.waiting, {})) callback(clip.state == Clip::State::Ready);
    }

    void mix(float dt) {
        float samples[2048];
        due = playing.empty() ? 0 : due + std::max(0.0, static_cast<double>(dt) * SILENT_RATE);
        while (due >= 1) {
            const int count = static_cast<int>(std::min<double>(due, std::size(samples)));
            alcRenderSamplesSOFT(device, samples, count);
            due -= count;
        }
    }

    void forgetEnded() {
        std::erase_if(playing, [](auto& entry) { return entry.second.hasEnded(); });
        std::erase_if(clips, [](auto& entry) {
            return entry.second.use_count() == 1 && entry.second->played && entry.second->seconds() > SHORT_SOUND;
        });
    }
};

AudioPlayer& AudioPlayer::get() {
    static auto& player = *new AudioPlayer;  // never destroyed: what lives to the end of the process may still ask it
    return player;
}

AudioPlayer::AudioPlayer() : sounds_(std::make_unique<Sounds>()) {}
AudioPlayer::~AudioPlayer() { close(); }

void AudioPlayer::open(bool offscreen) {
    close();
    setenv("ALSOFT_LOGLEVEL", "0", false);  // the mixer writes its own faults to the terminal
    sounds_->audible = !offscreen && sounds_->open(Sounds::findDevice(), {});
    if (sounds_->audible) return;
    if (!offscreen) tellPlayer("There is no sound device that works, so the game is silent");
    sounds_->openSilently();
}

void AudioPlayer::close() { sounds_->close(); }

int AudioPlayer::play(const std::string& file, bool loop, float volume) {
    if (!sounds_->context) return INVALID;
    auto clip = sounds_->load(file, false);
    if (!clip || clip->state == Clip::State::Broken) return INVALID;
    const int id = ++sounds_->lastId;
    Sound& sound = sounds_->playing[id];
    sound.clip = std::move(clip);
    sound.loop = loop;
    sound.setVolume(volume);
    sound.begin();
    return sound.hasEnded() ? INVALID : id;
}

void AudioPlayer::stop(int id) { sounds_->playing.erase(id); }
void AudioPlayer::stopAll() { sounds_->playing.clear(); }

void AudioPlayer::pause(int id) {
    Sound* sound = sounds_->find(id);
    if (!sound) return;
    sound->paused = true;
    sound->applyPause();
}

void AudioPlayer::resume(int id) {
    Sound* sound = sounds_->find(id);
    if (!sound || !sound->paused) return;  // playing one that plays would begin it anew
    sound->paused = false;
    sound->applyPause();
}

void AudioPlayer::pauseAll() {
    for (auto& [id, sound] : sounds_->playing) {
        if (sound.hasEnded()) continue;
        sound.held = true;
        sound.applyPause();
    }
}

void AudioPlayer::resumeAll() {
    for (auto& [id, sound] : sounds_->playing)
        if (std::exchange(sound.held, false)) sound.applyPause();
}

void AudioPlayer::setVolume(int id, float volume) {
    if (Sound* sound = sounds_->find(id)) sound->setVolume(volume);
}

float AudioPlayer::getVolume(int id) const {
    const Sound* sound = sounds_->find(id);
    return sound ? sound->volume : 0;
}

void AudioPlayer::setCurrentTime(int id, float seconds) {
    if (Sound* sound = sounds_->find(id); sound && std::isfinite(seconds)) sound->seek(seconds);
}

float AudioPlayer::getCurrentTime(int id) const {
    const Sound* sound = sounds_->find(id);
    if (!sound) return -1;
    float seconds = sound->time;
    if (sound->source) alGetSourcef(sound->source, AL_SEC_OFFSET, &seconds);
    return seconds;
}

float AudioPlayer::getDuration(int id) const {
    const Sound* sound = sounds_->find(id);
    return sound ? sound->clip->seconds() : -1;
}

AudioPlayer::State AudioPlayer::getState(int id) const {
    const Sound* sound = sounds_->find(id);
    if (!sound) return State::Error;
    if (!sound->source) return State::Starting;
    return sound->isStill() ? State::Paused : State::Playing;
}

int AudioPlayer::getPlayingCount() const {
    return static_cast<int>(std::count_if(sounds_->playing.begin(), sounds_->playing.end(), [](auto& entry) {
        return !entry.second.isStill() && !entry.second.hasEnded();
    }));
}

void AudioPlayer::preload(const std::string& file, std::function<void(bool ok)> callback) {
    if (!callback) callback = [](bool) {};
    const auto clip = sounds_->context ? sounds_->load(file, true) : nullptr;
    if (clip && clip->state == Clip::State::Loading) return clip->waiting.push_back(std::move(callback));
    const bool ok = clip && clip->state == Clip::State::Ready;
    MainThreadQueue::add([ok, callback = std::move(callback)] { callback(ok); });
}

void AudioPlayer::uncache(const std::string& file) {
    const auto known = sounds_->clips.find(Files::get().fullPath(file));
    if (known != sounds_->clips.end() && known->second->state != Clip::State::Loading) sounds_->clips.erase(known);
}

void AudioPlayer::update(float dt) {
    sounds_->followDevice(dt);
    if (sounds_->silent) sounds_->mix(dt);
    sounds_->forgetEnded();
}

}  // namespace engine
