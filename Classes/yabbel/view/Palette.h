#pragma once

#include "shapes/view/Colors.h"

#include <iterator>

namespace yabbel {

using shapes::lighter;
using shapes::rgb;

// The two colours of a level.
struct Palette {
    static Palette ofLevel(int index) {
        constexpr int pairs[][2] = {
            {0x41407F, 0xE6C128}, {0xFCE461, 0xF15E3C}, {0x2BB673, 0xBAE4EF}, {0x383838, 0x3B90CE},
            {0xD34498, 0xF58F96}, {0x424242, 0x6BCCE4}, {0x9352A0, 0xFAF182}, {0xF36E4E, 0x9A1C1F},
            {0xEF4733, 0x003641}, {0x3E5CAA, 0x84D4F1},
        };
        const auto& [background, shape] = pairs[index % std::size(pairs)];
        return {rgb(background), rgb(shape)};
    }

    engine::ColorRgb background;
    engine::ColorRgb shape;
};

// For words on a colour: the wanted ink, or its opposite where it couldn't be read.
constexpr engine::ColorRgb inkOn(const engine::ColorRgb& ground, bool wantsWhite = true) {
    return shapes::brightnessOf(ground) < (wantsWhite ? 200 : 100) ? rgb(0xFFFFFF) : rgb(0x323232);
}

}  // namespace yabbel
