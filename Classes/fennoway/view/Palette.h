#pragma once

#include "shapes/view/Colors.h"

namespace fennoway {

using shapes::lighter;
using shapes::rgb;

inline constexpr const char* ROUND_FONT = "Bauhaus-93";  // of clock, score and messages

// The colours of the play screen by day or by night.
struct Palette {
    engine::ColorRgb page;
    engine::ColorRgb tile;
    engine::ColorRgb warning;  // tiles in the way of a drop, or below a pile that is nearly too high
    engine::ColorRgb score;
    int waitingLighterBy;  // than a shape's own colour, until its first fall
};

inline constexpr Palette DAY{rgb(0xFFFFFF), rgb(0xEDEDED), rgb(0xF2C2C5), rgb(0x000000), 100};
inline constexpr Palette NIGHT{rgb(0x1A1A1A), rgb(0x383535), rgb(0xAA414D), rgb(0xFFFFFF), -100};

// From `from` at 0 to `to` at 1.
constexpr engine::ColorRgb blend(const engine::ColorRgb& from, const engine::ColorRgb& to, float share) {
    const auto channel = [share](int a, int b) { return static_cast<int>((1 - share) * a + share * b); };
    return {channel(from.r, to.r), channel(from.g, to.g), channel(from.b, to.b)};
}

}  // namespace fennoway
