/*
 * Checks colour conversion and a blur that writes its result to a PNG file. Colours are compared
 * as RGB and HSV in both orders. The blur is given a small white square, and the saved picture is
 * read back and probed at chosen pixels.
 */
#include "engine/files/Files.h"
#include "engine/render/Texture.h"
#include "engine/scene/RenderTexture.h"
#include "muvex/utils/color.h"
#include "muvex/view/effects/TextureBlur.h"
#include "tests/Stage.h"

#include <gmock/gmock.h>

#include <numeric>

using namespace muvex;
using engine::ColorRgb;

TEST(ColorTest, HueSaturationAndValueNameTheSameColours) {
    using utils::color::Hsv;
    struct Case {
        ColorRgb rgb;
        Hsv hsv;
    };
    for (const auto& [rgb, hsv] :
         {Case{{255, 0, 0}, {0, 1, 1}}, Case{{0, 255, 0}, {120, 1, 1}}, Case{{255, 0, 255}, {300, 1, 1}},
          Case{{51, 51, 51}, {0, 0, 0.2}}, Case{{0, 0, 0}, {0, 0, 0}}, Case{{255, 255, 0}, {60, 1, 1}}}) {
        EXPECT_TRUE(rgb == hsv) << hsv.h;
        EXPECT_TRUE(hsv == rgb) << hsv.h;
    }
    const Hsv between{10, 0.5, 0.5};  // no whole number of any part
    EXPECT_TRUE(utils::color::toRGB(between) == between);
    // Rounding to bytes loses a little, as 0.5 * 255 = 127.5 shows. With the RGB colour on the
    // left the two count as equal, with the HSV colour on the left they don't.
    EXPECT_TRUE(between != utils::color::toRGB(between));
}

struct TextureBlurTest : Stage {};

TEST_F(TextureBlurTest, SpreadsAPointWithoutMovingIt) {
    engine::Image image;
    image.width = 64;
    image.height = 32;
    image.pixels.assign(64 * 32 * 4, 0);
    const auto paint = [&](int x, int y) { std::fill_n(&image.pixels[(y * 64 + x) * 4], 4, 255); };
    // A square of 8 by 8 away from the middle, so that a shifted or flipped result would show.
    for (int x = 8; x < 16; ++x)
        for (int y = 4; y < 12; ++y) paint(x, y);

    std::string saved;
    TextureBlur::create(engine::Texture::create(image), 6, "blurred.png", [&](auto*, auto& path) { saved = path; });
    // Checked right after create, so the callback must have run by then.
    ASSERT_FALSE(saved.empty());
    const engine::Image blurred = engine::decodePng(engine::Files::get().readBytes("blurred.png"));
    ASSERT_EQ(blurred.width, 64);
    ASSERT_EQ(blurred.height, 32);
    const auto alpha = [&](int x, int y) { return static_cast<int>(blurred.pixels[(y * 64 + x) * 4 + 3]); };
    EXPECT_GT(alpha(11, 7), 200);
    EXPECT_GT(alpha(6, 7), 10);
    EXPECT_GT(alpha(11, 2), 10);
    // The square's centre is (11.5, 7.5), which makes these two pixels mirror images; a shift
    // would make them differ.
    EXPECT_NEAR(alpha(6, 7), alpha(17, 8), 2);
    // Row 24 is row 7 seen upside down, 31 - 7, so a flipped picture would fail here.
    EXPECT_EQ(alpha(11, 24), 0);
    EXPECT_EQ(alpha(40, 7), 0);
}

TEST(TextureBlurWeightsTest, MakeOneTogether) {
    for (const int count : {1, 3, TextureBlur::MOST_WEIGHTS}) {
        std::vector<float> weights(static_cast<std::size_t>(count));
        TextureBlur::calculateGaussianWeights(count, weights.data());
        // The first weight belongs to the middle pixel, the others count twice, once for each
        // side. A single weight must therefore be 1.
        EXPECT_NEAR(weights[0] + 2 * std::accumulate(weights.begin() + 1, weights.end(), 0.0f), 1, 1e-5f) << count;
        EXPECT_GE(weights[0], weights.back());
    }
}
