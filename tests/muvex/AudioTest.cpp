/*
 * Plays generated waves through the static audiohelper and checks, mostly in the player itself,
 * what sounds and how loud. The fixture writes the files, and loop starts effects and notes their
 * ids, so that TearDown can stop them. Calls on the helper are chained and act on its current
 * sound, which is why several tests look at whether a volume lands on the right one. The tests let
 * frames run before they count, so that starts, stops and fades can take effect.
 */
#include "engine/audio/AudioPlayer.h"
#include "engine/frame/Action.h"
#include "muvex/audio/AudioManager.h"
#include "muvex/audio/audiohelper.h"
#include "tests/Wave.h"
#include "tests/muvex/Play.h"

#include <gmock/gmock.h>

using namespace muvex;
using testing::ElementsAre;

namespace {

class AudioTest : public Play {
protected:
    void SetUp() override {
        Play::SetUp();
        for (const char* name : {"rain", "wind", "song", "next song"}) {
            // The name is compared as a std::string, because == on two character pointers would
            // compare addresses.
            engine::Files::get().writeBytes(name, wave(name == std::string("wind") ? 4 : 60));
        }
    }
    void TearDown() override {
        // The helper lives as long as the program.
        audiohelper::setmusicmuted(true);
        audiohelper::playmusic("", false);
        audiohelper::setmusic()->stop();
        for (const int id : looped) audiohelper::set(id)->stop();
        // Effects are unmuted after the loops have been stopped, because unmuting brings back
        // loops that were silenced by muting.
        audiohelper::setsfxmuted(false);
        Play::TearDown();
        audiohelper::setmusicmuted(false);
    }
    // Starts an effect, sets its volume in the same chain and returns the id by which set finds it
    // later.
    int loop(const std::string& path, float volume) {
        looped.push_back(audiohelper::play(path, true, true)->volume(volume)->get());
        return looped.back();
    }
    static int playing() { return player().getPlayingCount(); }
    static engine::AudioPlayer& player() { return engine::AudioPlayer::get(); }

    std::vector<int> looped;
};

}  // namespace

TEST_F(AudioTest, MutingStopsWhatLoopsAndUnmutingBringsItBackAsLoudAsItWas) {
    loop("rain", 0.3f);
    const int wind = loop("wind", 0.7f);
    // This one shares its file with the sound before. It must stay away after unmuting although
    // the other wind returns, so sounds have to be told apart by id and not by path.
    const int stopped = loop("wind", 1);
    audiohelper::set(stopped)->stop();
    run.frames(2);
    EXPECT_EQ(playing(), 2);

    audiohelper::setsfxmuted(true);
    run.frames(2);
    EXPECT_EQ(playing(), 0);
    // A loop that is asked for during the silence doesn't start, and it isn't made up for later:
    // after unmuting there are the song, the first rain and the first wind, which makes three.
    audiohelper::play("rain", true, true);
    audiohelper::playmusic("song", true);  // music doesn't mind
    run.frames(2);
    EXPECT_EQ(playing(), 1);

    audiohelper::togglemutesfx();
    run.frames(2);
    EXPECT_EQ(playing(), 3) << "what was stopped stays silent";
    // The sounds that come back are new ones with new ids. The helper stands at the latest, the
    // wind, and the rain came just before it. TearDown needs these ids instead of the old ones.
    const int now = audiohelper::helper()->get();
    looped = {now - 1, now};
    EXPECT_NE(now, wind);
    EXPECT_FLOAT_EQ(player().getVolume(now - 1), 0.3f);
    EXPECT_FLOAT_EQ(player().getVolume(now), 0.7f);
}

TEST_F(AudioTest, MusicWaitsForTheEndOfItsSilence) {
    audiohelper::setmusicmuted(true);
    // While muted the song is only remembered. Unmuting starts it without another call of
    // playmusic.
    audiohelper::playmusic("song", false);
    run.frame();
    EXPECT_EQ(playing(), 0);
    audiohelper::togglemutemusic();
    run.frame();
    EXPECT_EQ(playing(), 1);
    const int song = audiohelper::setmusic()->volume(0.5f)->get();

    // With true the former song is gone a frame later. With false, as below, the old and the new
    // one overlap.
    audiohelper::playmusic("next song", true);
    run.frame();
    EXPECT_FALSE(audiohelper::exists(song));
    audiohelper::playmusic("song", false);
    run.frame();
    EXPECT_EQ(playing(), 2) << "both sound for a while";
    player().stopAll();
}

TEST_F(AudioTest, SoundsFadeOnANode) {
    const int rain = loop("rain", 1);
    scene->runAction(audiohelper::fadeto(0.5f, 1));
    run.frames(31);
    // After 31 frames the fade of one second is about half done: 1 - 0.5 / 2 = 0.75.
    EXPECT_NEAR(player().getVolume(rain), 0.75f, 0.02f);
    // The fade to 0.5 would otherwise go on setting the volume beside the next one.
    scene->stopAllActions();
    scene->runAction(audiohelper::set(rain)->fadeoutandstop(0.5f));
    run.frames(33);
    EXPECT_FALSE(audiohelper::exists(rain));
    // For a sound that has ended there is no action, so callers have to check the result before
    // they run it.
    EXPECT_EQ(audiohelper::set(rain)->fadeoutandstop(1), nullptr);

    const AtomicRef<AudioManager*> manager = autoreleased(new AudioManager);
    const int wind = manager->playSound("rain", false);
    manager->fadeSoundVolume(wind, 0, 1, scene);
    run.frames(30);
    manager->fadeSoundVolume(wind, 0.8f, 0.5f, scene);  // takes the other one's place
    run.frames(60);
    // The first fade had half a second left. Had it gone on, both would have set the volume in
    // turn, one towards 0 and one towards 0.8.
    EXPECT_FLOAT_EQ(player().getVolume(wind), 0.8f);
}

TEST_F(AudioTest, ASoundIsReportedOnceItCanBeHeardAndElseItsFailure) {
    std::vector<bool> heard;
    // Notes whether the sound plays at the very moment of the report, so a report that comes too
    // early shows up as false, just as a failure does.
    const auto report = [&](int id) { heard.push_back(player().getState(id) == engine::AudioPlayer::State::Playing); };
    run.allowError("nowhere");
    audiohelper::preloadAndPlay(nullptr, "rain", report, false, false);
    run.frames(5);
    EXPECT_THAT(heard, ElementsAre(true));
    audiohelper::preloadAndPlay(nullptr, "nowhere", report, true, false);
    run.frames(5);
    EXPECT_THAT(heard, ElementsAre(true, false));

    audiohelper::play("song", 10, 12, nullptr, nullptr);  // two seconds from the middle
    run.frames(30);
    const int song = audiohelper::helper()->get();
    EXPECT_NEAR(player().getCurrentTime(song), 10.5f, 0.1f);
    // Together with the 30 frames before, this passes the two seconds between 10 and 12, so the
    // sound must have ended by itself long before the file does.
    run.frames(100);
    EXPECT_FALSE(audiohelper::exists(song));
}

TEST_F(AudioTest, SoundsHaveNumbers) {
    const int rain = audiohelper::registerpath("rain");
    // Registering a path again gives a new number instead of the old one. So rain + 2 is the first
    // number not given out, and it is refused with an error just like -1.
    EXPECT_EQ(audiohelper::registerpath("rain"), rain + 1);
    audiohelper::playpath(rain, false);
    run.frame();
    EXPECT_EQ(playing(), 1);
    run.allowError("playpath");
    audiohelper::playpath(-1, false);
    audiohelper::playpath(rain + 2, false);
    run.frame();
    EXPECT_EQ(playing(), 1);
}

TEST_F(AudioTest, MusicComesBackAsLoudAsAFadeHasLeftIt) {
    audiohelper::playmusic("song", true)->volume(0);
    scene->runAction(audiohelper::fadeto(0.8f, 1));
    // The fade goes on, although the song starts anew in the middle of it.
    for (const int frames : {20, 60}) {
        // The first 20 frames end within the fade of one second, the next 60 go past its end. Each
        // round of muting replaces the sound, so the fade has to follow the music and not a single
        // id.
        run.frames(frames);
        audiohelper::setmusicmuted(true);
        audiohelper::setmusicmuted(false);
    }
    EXPECT_FLOAT_EQ(audiohelper::setmusic()->getvolume(), 0.8f);

    scene->runAction(audiohelper::fadeoutandstop(0.1f));
    run.frames(20);
    EXPECT_EQ(playing(), 0);
    audiohelper::setmusicmuted(true);
    audiohelper::setmusicmuted(false);
    // Fading out ends in silence, yet the volume to come back with is the 0.8 from before and not
    // the 0 that the fade reached.
    EXPECT_FLOAT_EQ(audiohelper::setmusic()->getvolume(), 0.8f);
}

TEST_F(AudioTest, TheVolumeOfASuppressedSoundNeverReachesTheMusic) {
    audiohelper::setsfxmuted(true);
    // The first round starts the song audibly, the second during its silence, where no sound
    // exists yet that could hold the volume.
    for (const bool muted : {false, true}) {
        if (muted) audiohelper::setmusicmuted(true);
        audiohelper::playmusic("song", true)->volume(0.5f);
        // The muted effect still returns something to chain on. If that were the music started
        // just before, the song would end up at 0.1.
        audiohelper::play("wind", false, true)->volume(0.1f);
        audiohelper::setmusicmuted(false);
        EXPECT_FLOAT_EQ(player().getVolume(audiohelper::setmusic()->get()), 0.5f) << "begun muted: " << muted;
    }
}

TEST_F(AudioTest, MusicThatIsStartedWhileMutedKeepsItsVolume) {
    // The rain is the helper's latest sound when the muted song is started, so a volume meant for
    // the song could land on it by mistake.
    const int rain = loop("rain", 0.9f);
    audiohelper::setmusicmuted(true);
    audiohelper::playmusic("song", true)->volume(0.5f);
    audiohelper::setmusicmuted(false);
    EXPECT_FLOAT_EQ(audiohelper::setmusic()->getvolume(), 0.5f);
    EXPECT_FLOAT_EQ(player().getVolume(rain), 0.9f);
}
