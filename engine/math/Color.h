/*
 * Holds colours as 8-bit parts from 0 to 255, with or without alpha, and as float parts.
 * Conversions that add alpha or change the scale are explicit, so a colour doesn't change form
 * unnoticed. Going from bytes to floats divides by 255; there is no way back here.
 */
#pragma once

#include <cstdint>

namespace engine {

struct ColorRgb {
    std::uint8_t r = 0;
    std::uint8_t g = 0;
    std::uint8_t b = 0;

    constexpr ColorRgb() = default;
    // The casts keep the low 8 bits and don't clamp: 256 becomes 0 and -1 becomes 255. Parts have
    // to be in range beforehand.
    constexpr ColorRgb(int r, int g, int b)
        : r(static_cast<std::uint8_t>(r)), g(static_cast<std::uint8_t>(g)), b(static_cast<std::uint8_t>(b)) {}
    constexpr bool operator==(const ColorRgb& o) const = default;

    static const ColorRgb WHITE;
    static const ColorRgb BLACK;
    static const ColorRgb RED;
    static const ColorRgb GREEN;
    static const ColorRgb BLUE;
    static const ColorRgb YELLOW;
    static const ColorRgb GRAY;
};

// Defined out here because ColorRgb is still incomplete inside its own body.
inline constexpr ColorRgb ColorRgb::WHITE{255, 255, 255};
inline constexpr ColorRgb ColorRgb::BLACK{0, 0, 0};
inline constexpr ColorRgb ColorRgb::RED{255, 0, 0};
inline constexpr ColorRgb ColorRgb::GREEN{0, 255, 0};
inline constexpr ColorRgb ColorRgb::BLUE{0, 0, 255};
inline constexpr ColorRgb ColorRgb::YELLOW{255, 255, 0};
inline constexpr ColorRgb ColorRgb::GRAY{166, 166, 166};

// 0xFF8000 gives 255, 128, 0. Bits above the lower 24 are masked away.
constexpr ColorRgb rgb(int hex) { return {hex >> 16 & 255, hex >> 8 & 255, hex & 255}; }  // 0xRRGGBB

struct ColorRgba {
    std::uint8_t r = 0;
    std::uint8_t g = 0;
    std::uint8_t b = 0;
    // A default colour is fully transparent, whereas one converted from ColorRgb is opaque unless
    // told otherwise.
    std::uint8_t a = 0;

    constexpr ColorRgba() = default;
    constexpr ColorRgba(int r, int g, int b, int a)
        : r(static_cast<std::uint8_t>(r)),
          g(static_cast<std::uint8_t>(g)),
          b(static_cast<std::uint8_t>(b)),
          a(static_cast<std::uint8_t>(a)) {}
    constexpr explicit ColorRgba(const ColorRgb& c, int a = 255) : ColorRgba(c.r, c.g, c.b, a) {}
    constexpr ColorRgb rgb() const { return {r, g, b}; }
    constexpr bool operator==(const ColorRgba& o) const = default;
};

// Each part from 0 to 1.
struct ColorRgbaF {
    float r = 0;
    float g = 0;
    float b = 0;
    float a = 0;

    constexpr ColorRgbaF() = default;
    constexpr ColorRgbaF(float r, float g, float b, float a) : r(r), g(g), b(b), a(a) {}
    constexpr explicit ColorRgbaF(const ColorRgb& c, float a = 1)
        : ColorRgbaF(c.r / 255.0f, c.g / 255.0f, c.b / 255.0f, a) {}
    constexpr explicit ColorRgbaF(const ColorRgba& c)
        : ColorRgbaF(c.r / 255.0f, c.g / 255.0f, c.b / 255.0f, c.a / 255.0f) {}
    constexpr bool operator==(const ColorRgbaF& o) const = default;
};

}  // namespace engine
