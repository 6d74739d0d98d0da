/*
 * Starts sounds, steps the player by hand and reads back state, time and count. Sounds advance
 * only in update, so positions can be checked to the frame. An id is good while its sound lives;
 * after the end or a stop its state is Error, which is how the tests see that a sound is over.
 * Long files arrive through the main thread queue, which has to run before such a sound begins.
 * The player is one object shared by the tests, opened and closed around each.
 */
#include "engine/audio/AudioPlayer.h"

#include "engine/base/Clock.h"
#include "engine/files/Files.h"
#include "engine/frame/MainThreadQueue.h"
#include "tests/ErrorLines.h"
#include "tests/Folder.h"
#include "tests/Wave.h"

#include <gtest/gtest.h>

using namespace engine;
using State = AudioPlayer::State;

namespace {

// A player without a sound device, on the scripted clock.
class AudioPlayerTest : public testing::Test {
protected:
    AudioPlayerTest() {
        Clock::script(0);
        Files::get().setAssetRoots({});  // forgets which missing files had their line
        Files::get().setWritableFolder(folder.path);
        Files::get().writeBytes("beep", wave(1));
        Files::get().writeBytes("click", wave(0.1f, 2, 22050));
        Files::get().writeBytes("song", wave(30));
        Files::get().writeText("noise", "no sound at all");
        Files::get().writeText("empty", "");
        player.open(true);
    }
    // The player outlives the fixture, so it is closed for the next test.
    // LongFilesStartALittleLater has closed it already by then, so close has to take a second
    // call.
    ~AudioPlayerTest() override { player.close(); }

    // The queue goes first, so a file that arrives in this frame is there before the player moves
    // on.
    void frames(int count) {
        for (; count > 0; --count) {
            MainThreadQueue::run();
            player.update(1.0f / 60);
        }
    }

    Folder folder;
    AudioPlayer& player = AudioPlayer::get();
    ErrorLines errors;
};

}  // namespace

TEST_F(AudioPlayerTest, ASecondOfSoundPlaysForSixtyFrames) {
    const int beep = player.play("beep");
    const int stereo = player.play("click");
    const int endless = player.play("click", true);
    EXPECT_EQ(player.getPlayingCount(), 3);
    EXPECT_FLOAT_EQ(player.getDuration(beep), 1);
    EXPECT_FLOAT_EQ(player.getDuration(stereo), 0.1f);
    // Before step i the sound stands at i / 60 s; the 60th update completes its second and ends
    // it. The click of 0.1 s is over after about six.
    for (int i = 0; i < 60; ++i) {
        ASSERT_EQ(player.getState(beep), State::Playing) << i;
        ASSERT_NEAR(player.getCurrentTime(beep), static_cast<float>(i) / 60, 0.001f);
        frames(1);
    }
    EXPECT_EQ(player.getState(beep), State::Error);
    EXPECT_EQ(player.getState(stereo), State::Error);
    EXPECT_EQ(player.getState(endless), State::Playing);
    EXPECT_EQ(player.getPlayingCount(), 1);
    player.stop(endless);
    EXPECT_EQ(player.getPlayingCount(), 0);
}

TEST_F(AudioPlayerTest, SoundsPauseSeekAndStop) {
    const int beep = player.play("beep", false, 0.3f);
    EXPECT_FLOAT_EQ(player.getVolume(beep), 0.3f);
    player.setVolume(beep, 7);
    EXPECT_FLOAT_EQ(player.getVolume(beep), 1);
    player.setCurrentTime(beep, 0.5f);
    player.pause(beep);
    frames(100);
    EXPECT_EQ(player.getState(beep), State::Paused);
    EXPECT_EQ(player.getPlayingCount(), 0);
    player.resume(beep);
    // A second resume must change nothing: the sound neither starts again nor jumps.
    player.resume(beep);
    EXPECT_NEAR(player.getCurrentTime(beep), 0.5f, 0.001f);
    // Half a second is left, 30 frames: after 29 the sound stands at 0.983 s, and the next one
    // ends it.
    frames(29);
    EXPECT_EQ(player.getState(beep), State::Playing);
    frames(1);
    EXPECT_EQ(player.getState(beep), State::Error);

    // Past its end it is over; before its beginning it begins.
    const int late = player.play("beep"), early = player.play("beep");
    player.setCurrentTime(late, 5);
    // Taken as 0, so one frame later the time is 1 / 60.
    player.setCurrentTime(early, -5);
    frames(1);
    EXPECT_EQ(player.getState(late), State::Error);
    EXPECT_NEAR(player.getCurrentTime(early), 1.0f / 60, 0.001f);
    player.stop(early);
    EXPECT_EQ(player.getState(early), State::Error);
}

// What the game paused itself stays paused when the player comes back.
TEST_F(AudioPlayerTest, TheBackgroundSilencesAllAndGivesBackWhatPlayed) {
    const int playing = player.play("beep", true), paused = player.play("beep", true);
    player.pause(paused);
    player.pauseAll();
    // 90 frames would carry a looping second to the middle of its second round; the time of 0
    // checked below shows that nothing moved.
    frames(90);
    EXPECT_EQ(player.getState(playing), State::Paused);
    player.resumeAll();
    EXPECT_EQ(player.getState(playing), State::Playing);
    EXPECT_EQ(player.getState(paused), State::Paused);
    EXPECT_NEAR(player.getCurrentTime(playing), 0, 0.001f);
}

TEST_F(AudioPlayerTest, EveryCallTakesDeadIds) {
    const int ended = player.play("click");
    frames(10);
    // The setters must do nothing for such ids, and the getters have fixed answers: Error for the
    // state, -1 for times and 0 for the volume, even right after it was set to 1.
    for (int id : {ended, AudioPlayer::INVALID, 12345}) {
        player.stop(id);
        player.pause(id);
        player.resume(id);
        player.setVolume(id, 1);
        player.setCurrentTime(id, 0);
        EXPECT_EQ(player.getState(id), State::Error);
        EXPECT_EQ(player.getCurrentTime(id), -1);
        EXPECT_EQ(player.getDuration(id), -1);
        EXPECT_EQ(player.getVolume(id), 0);
    }
}

TEST_F(AudioPlayerTest, MissingAndBrokenFilesCostOneLineAndGiveNoId) {
    for (const char* file : {"nowhere", "noise", "empty"}) {
        std::string answers;
        // answers is taken by reference and lives for one pass of the loop, so the calls have to
        // come within the two frames below.
        const auto note = [&](bool ok) { answers += ok ? "loaded " : "failed "; };
        EXPECT_EQ(player.play(file), AudioPlayer::INVALID);
        EXPECT_EQ(player.play(file), AudioPlayer::INVALID);
        player.preload(file, note);
        player.preload("beep", note);
        player.preload("beep");
        // No callback comes from inside preload, not even for beep, which is already loaded from
        // the second pass on. They follow in a later frame, in the order of the requests.
        EXPECT_EQ(answers, "");
        frames(2);
        EXPECT_EQ(answers, "failed loaded ");
        // The file was asked for three times, but only the first failure writes a line.
        EXPECT_EQ(errors.fresh(), 1u);
    }
}

TEST_F(AudioPlayerTest, AFileThatBreaksOffCostsOneLineAndPlaysAsFarAsItGoes) {
    Bytes half = wave(1);
    // Cuts off the data but leaves the header, which still promises a whole second; the duration
    // has to follow the data that is there.
    half.resize(half.size() / 2);
    Files::get().writeBytes("half", half);
    EXPECT_NEAR(player.getDuration(player.play("half")), 0.5f, 0.01f);
    // Has the file decoded again, and still no second line may come.
    player.uncache("half");
    player.play("half");
    EXPECT_EQ(errors.fresh(), 1u);
}

// Long files are decoded beside the game; until then the sound only starts.
TEST_F(AudioPlayerTest, LongFilesStartALittleLater) {
    const int song = player.play("song", false, 0.5f);
    // Place and volume are kept while the file is on its way and hold once the sound begins.
    player.setCurrentTime(song, 20);
    EXPECT_EQ(player.getState(song), State::Starting);
    EXPECT_EQ(player.getPlayingCount(), 1);
    const int stopped = player.play("song");
    // Stopped before its file has come, it must not begin along with the other one, so the count
    // stays at 1.
    player.stop(stopped);
    MainThreadQueue::run();
    EXPECT_EQ(player.getState(song), State::Playing);
    EXPECT_EQ(player.getPlayingCount(), 1);
    // No update has run yet, so the time is still the one set above.
    EXPECT_NEAR(player.getCurrentTime(song), 20, 0.001f);
    EXPECT_FLOAT_EQ(player.getVolume(song), 0.5f);

    // Closed while a file is on its way: its answer finds nobody.
    player.uncache("song");
    player.play("song");
    player.close();
    MainThreadQueue::run();
    EXPECT_EQ(player.play("beep"), AudioPlayer::INVALID);
}

TEST_F(AudioPlayerTest, HundredsOfShortSoundsPlayAtOnce) {
    // No frame runs in between, so none of these sounds of 0.1 s can end before all 600 are
    // counted.
    for (int i = 0; i < 600; ++i) ASSERT_NE(player.play("click"), AudioPlayer::INVALID) << i;
    EXPECT_EQ(player.getPlayingCount(), 600);
}
