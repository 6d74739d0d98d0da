/*
 * Sends small pictures through encodePng and decodePng, and checks that damaged, oversized or
 * incomplete input gives an empty result.
 */
#include "engine/files/Image.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(Image, KeepsItsColoursThroughAFile) {
    const Image picture{3, 2, {255, 0, 128, 255, 0, 0, 0, 0, 100, 50, 25, 128,  //
                               1,   2, 3,   255, 7, 0, 7, 7, 0,   0,  0,  255}};
    const Image read = decodePng(encodePng(picture));
    ASSERT_EQ(read.width, 3);
    ASSERT_EQ(read.height, 2);
    for (std::size_t i = 0; i < picture.pixels.size(); ++i) EXPECT_NEAR(read.pixels[i], picture.pixels[i], 1) << i;
}

TEST(Image, RefusesWhatIsNoPicture) {
    Bytes png = encodePng({40, 40, Bytes(40 * 40 * 4, 99)});
    ASSERT_FALSE(png.empty());
    // The picture is 40 wide and high, one more than this limit allows.
    EXPECT_TRUE(decodePng(png, 39).empty());
    EXPECT_TRUE(decodePng({}).empty());
    EXPECT_TRUE(decodePng(Bytes(png.begin(), png.end() - 20)).empty());
    Bytes damaged = png;
    // The xor changes the byte whatever its value was, and PNG guards its chunks with checksums.
    damaged[damaged.size() / 2] ^= 0x55;
    EXPECT_TRUE(decodePng(damaged).empty());
    // 2 * 2 pixels need 16 bytes.
    EXPECT_TRUE(encodePng({2, 2, Bytes(3)}).empty());
    EXPECT_TRUE(encodePng({}).empty());
}
