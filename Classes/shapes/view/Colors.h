#pragma once

#include "engine/math/Color.h"

#include <algorithm>

namespace shapes {

using engine::rgb;

// By so much on each channel; darker below 0.
constexpr engine::ColorRgb lighter(const engine::ColorRgb& color, int by) {
    const auto channel = [by](int value) { return std::clamp(value + by, 0, 255); };
    return {channel(color.r), channel(color.g), channel(color.b)};
}

constexpr int brightnessOf(const engine::ColorRgb& color) {
    return (3 * color.r + 6 * color.g + color.b) / 10;
}  // 0 to 255

}  // namespace shapes
