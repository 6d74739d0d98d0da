#pragma once

#include "engine/files/Image.h"
#include "engine/math/Color.h"
#include "engine/math/Vec2.h"

#include <functional>

// Small pictures for tests: asks for the colour at points of the picture, in pixels with y up, and softens the edges.
inline engine::Image paint(int width, int height, const std::function<engine::ColorRgbaF(engine::Vec2)>& colorAt) {
    constexpr int FINE = 4;
    engine::Image image{width, height, {}};
    for (int y = height - 1; y >= 0; --y) {
        for (int x = 0; x < width; ++x) {
            float sum[4] = {};
            for (int i = 0; i < FINE * FINE; ++i) {
                const auto inside = [](int step) { return (static_cast<float>(step) + 0.5f) / FINE; };
                const auto color = colorAt({float(x) + inside(i % FINE), float(y) + inside(i / FINE)});
                for (float* part = sum; float one : {color.r * color.a, color.g * color.a, color.b * color.a, color.a})
                    *part++ += one;
            }
            for (float part : sum) image.pixels.push_back(static_cast<std::uint8_t>(part * 255 / (FINE * FINE) + 0.5f));
        }
    }
    return image;
}

// How far a point lies inside a box with round corners (negative: outside).
inline float insideRoundBox(engine::Vec2 at, engine::Vec2 size, float radius) {
    const engine::Vec2 half = size / 2;
    const engine::Vec2 beyond(std::abs(at.x - half.x) - half.x + radius, std::abs(at.y - half.y) - half.y + radius);
    const engine::Vec2 outside(std::max(beyond.x, 0.0f), std::max(beyond.y, 0.0f));
    return radius - outside.length() - std::min(std::max(beyond.x, beyond.y), 0.0f);
}
