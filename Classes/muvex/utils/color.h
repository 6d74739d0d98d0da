#pragma once

#include "engine/math/Color.h"

namespace muvex::utils::color {

// A colour as people name it: hue from 0 to 360 degrees, saturation and value from 0 to 1.
struct Hsv {
    double h = 0;
    double s = 0;
    double v = 0;

    bool operator==(const Hsv&) const = default;
};

engine::ColorRgb toRGB(const Hsv& hsv);  // parts are cut, not rounded
engine::ColorRgbaF toRGBA(const Hsv& hsv);
Hsv toHSV(const engine::ColorRgb& color);
Hsv toHSV(const engine::ColorRgba& color);
Hsv toHSV(const engine::ColorRgbaF& color);

// The left side says in which form the two are compared, so a == b and b == a may differ.
bool operator==(const engine::ColorRgb& a, const Hsv& b);
bool operator==(const engine::ColorRgba& a, const Hsv& b);
bool operator==(const engine::ColorRgbaF& a, const Hsv& b);
bool operator==(const Hsv& a, const engine::ColorRgb& b);
bool operator==(const Hsv& a, const engine::ColorRgba& b);
bool operator==(const Hsv& a, const engine::ColorRgbaF& b);

}  // namespace muvex::utils::color
