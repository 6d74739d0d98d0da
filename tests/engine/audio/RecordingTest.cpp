/*
 * Feeds decodeSound a file built in memory and checks that three channels of floats become two
 * channels of 16-bit samples, and that a file cut off inside its head gives an empty recording.
 */
#include "engine/audio/Recording.h"

#include <gtest/gtest.h>

#include <cstring>
#include <limits>

using namespace engine;

// Three channels of fractions, some too loud and some no numbers at all.
TEST(Recording, TakesTwoChannelsWithinTheirRange) {
    constexpr float NO_NUMBER = std::numeric_limits<float>::quiet_NaN();
    constexpr float SAMPLES[] = {0.5f, -1, 9, NO_NUMBER, 7, 9, -1e30f, 0, 9};
    const char head[] = "RIFF\x48\0\0\0WAVEfmt \x10\0\0\0\3\0\3\0\x40\x1f\0\0\0\x77\1\0\x0c\0\x20\0data\x24\0\0\0";
    Bytes file(head, head + sizeof head - 1);
    file.resize(file.size() + sizeof SAMPLES);
    std::memcpy(file.data() + sizeof head - 1, SAMPLES, sizeof SAMPLES);

    const Recording recording = decodeSound(file);
    EXPECT_EQ(recording.channels, 2);
    EXPECT_EQ(recording.rate, 8000);
    // The third value of each frame is dropped; 0.5 * 32767 is cut to 16383, NaN becomes 0, and 7
    // and -1e30 stop at the ends.
    EXPECT_EQ(recording.samples, (std::vector<std::int16_t>{16383, -32767, 0, 32767, -32767, 0}));
    EXPECT_TRUE(decodeSound(Bytes(head, head + 30)).empty());
}
