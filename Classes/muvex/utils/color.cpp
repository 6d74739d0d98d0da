/*
 * Converts colours between red, green and blue parts and hue, saturation and value, and compares
 * the two forms. Both directions go through helpers that work with fractions in double precision,
 * and the public functions only scale them to and from the engine's types. The comparisons convert
 * the Hsv side or the other one, depending on which stands on the left.
 */
#include "muvex/utils/color.h"

#include <algorithm>
#include <cmath>

namespace muvex::utils::color {

using engine::ColorRgb;
using engine::ColorRgba;
using engine::ColorRgbaF;

namespace {

struct Parts {
    double r, g, b;
};

Parts partsOf(const Hsv& hsv) {
    // Six sectors of 60 degrees; 360 wraps to 0. Hue 90 gives 1.5, which is sector 1 and rest 0.5,
    // so full saturation and value make (0.5, 1, 0).
    const double hue = std::fmod(hsv.h, 360) / 60;
    const double sector = std::floor(hue);
    const double rest = hue - sector;
    const double v = hsv.v, low = v * (1 - hsv.s);
    const double falling = v * (1 - hsv.s * rest), rising = v * (1 - hsv.s * (1 - rest));
    switch (static_cast<int>(sector)) {
        case 0:
            return {v, rising, low};
        case 1:
            return {falling, v, low};
        case 2:
            return {low, v, rising};
        case 3:
            return {low, falling, v};
        case 4:
            return {rising, low, v};
        default:
            return {v, low, falling};
    }
}

Hsv fromParts(double r, double g, double b) {
    const double most = std::max({r, g, b}), spread = most - std::min({r, g, b});
    // Grey has no hue, and black would divide by zero below.
    if (spread == 0) return {0, 0, most};
    double hue = 0;
    if (most == r) {
        hue = (g - b) / spread;
    } else if (most == g) {
        hue = 2 + (b - r) / spread;
    } else {
        hue = 4 + (r - g) / spread;
    }
    // Only the red case can go below zero: (1, 0, 0.5) gives -0.5, hence -30 + 360 = 330 degrees.
    return {hue < 0 ? hue * 60 + 360 : hue * 60, spread / most, most};
}

}  // namespace

ColorRgb toRGB(const Hsv& hsv) {
    const Parts parts = partsOf(hsv);
    return {static_cast<int>(parts.r * 255), static_cast<int>(parts.g * 255), static_cast<int>(parts.b * 255)};
}

ColorRgbaF toRGBA(const Hsv& hsv) {
    const Parts parts = partsOf(hsv);
    return {static_cast<float>(parts.r), static_cast<float>(parts.g), static_cast<float>(parts.b), 1};
}

Hsv toHSV(const ColorRgb& color) { return fromParts(color.r / 255.0, color.g / 255.0, color.b / 255.0); }
Hsv toHSV(const ColorRgba& color) { return toHSV(color.rgb()); }
Hsv toHSV(const ColorRgbaF& color) { return fromParts(color.r, color.g, color.b); }

// Hsv {30, 1, 1} becomes (255, 127, 0) and equals that colour here. The other way round 127 / 255
// gives a hue of about 29.9, so the two differ.
bool operator==(const ColorRgb& a, const Hsv& b) { return a == toRGB(b); }
bool operator==(const ColorRgba& a, const Hsv& b) { return ColorRgbaF(a) == toRGBA(b); }
bool operator==(const ColorRgbaF& a, const Hsv& b) { return a == toRGBA(b); }
bool operator==(const Hsv& a, const ColorRgb& b) { return a == toHSV(b); }
bool operator==(const Hsv& a, const ColorRgba& b) { return a == toHSV(b); }
bool operator==(const Hsv& a, const ColorRgbaF& b) { return a == toHSV(b); }

}  // namespace muvex::utils::color
