#pragma once

#include "engine/files/Image.h"
#include "engine/math/Color.h"
#include "engine/math/Vec2.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iterator>

// Edges may fall a little differently with another graphics driver.
inline bool looksLike(const engine::Image& expected, const engine::Image& picture) {
    if (expected.width != picture.width || expected.height != picture.height) return false;
    constexpr int CLOSE = 32;
    constexpr double SHARE = 0.002;
    std::size_t different = 0;
    for (std::size_t i = 0; i < picture.pixels.size(); ++i)
        different += std::abs(picture.pixels[i] - expected.pixels[i]) > CLOSE;
    return double(different) <= SHARE * double(picture.pixels.size());
}

// Of a screen with two pixels for each unit.
inline engine::ColorRgb colorAt(const engine::Image& picture, const engine::Vec2& units) {
    const int row = picture.height - 1 - int(2 * units.y);
    const auto* pixel = &picture.pixels[4 * std::size_t(row * picture.width + int(2 * units.x))];
    return {pixel[0], pixel[1], pixel[2]};
}

// Compares a picture with the one that a person has looked at, tests/pictures/NAME.png. The new one is always left in
// build/pictures/. To accept those that fail: run the tests with ACCEPT_PICTURES=1 and look at the files before you
// commit them.
inline void expectPicture(const engine::Image& picture, const std::string& name) {
    namespace fs = std::filesystem;
    const fs::path accepted = fs::path(TEST_DATA) / "pictures" / (name + ".png");
    const fs::path latest = fs::path(TEST_ASSETS).parent_path() / "pictures" / (name + ".png");
    const engine::Bytes png = engine::encodePng(picture);
    const auto write = [&](const fs::path& path) {
        fs::create_directories(path.parent_path());
        std::ofstream(path, std::ios::binary).write(reinterpret_cast<const char*>(png.data()), std::ssize(png));
    };
    write(latest);
    std::ifstream file(accepted, std::ios::binary);
    const engine::Image expected = engine::decodePng({std::istreambuf_iterator<char>(file), {}});
    if (looksLike(expected, picture)) return;
    if (std::getenv("ACCEPT_PICTURES")) return write(accepted);
    ADD_FAILURE() << "compare " << accepted << "\n   with " << latest;
}
