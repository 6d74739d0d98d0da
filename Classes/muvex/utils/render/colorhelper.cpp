/*
 * Keeps a colour as four ints and converts it between hex, integer, float and vector forms. The
 * static starters that take a colour end in setrgba() on the shared instance, the changing members
 * work on color_ and return a helper, and the getters convert on the way out. Since the instance
 * is shared, a new chain overwrites the colour of the last one, so read the result before starting
 * another. cached_ holds a second colour to mix or compare with.
 */
#include "muvex/utils/render/colorhelper.h"

#include "engine/base/Random.h"

#include <algorithm>

namespace muvex {

constinit colorhelper colorhelper::instance;

// 0x3080C0 gives 48, 128 and 192. Bits above the lowest 24 are masked away, so a byte in front of
// red has no effect.
colorhelper* colorhelper::from(int hex) { return fromrgb(hex >> 16 & 255, hex >> 8 & 255, hex & 255); }

colorhelper* colorhelper::fromrgba(int red, int green, int blue, int alpha) {
    return instance.setrgba(red, green, blue, alpha);
}

colorhelper* colorhelper::from(const engine::ColorRgb& color) { return fromrgb(color.r, color.g, color.b); }

colorhelper* colorhelper::from(const engine::ColorRgba& color) { return fromrgba(color.r, color.g, color.b, color.a); }

colorhelper* colorhelper::from(const engine::ColorRgbaF& color) {
    return fromvec4({color.r, color.g, color.b, color.a});
}

colorhelper* colorhelper::fromvec3(const engine::Vec3& color) { return fromvec4({color.x, color.y, color.z, 1}); }

// The casts cut off the fraction: 0.5 * 255 = 127.5 becomes 127. Nothing is clamped, so 2.0 gives
// 510.
colorhelper* colorhelper::fromvec4(const engine::Vec4& color) {
    return fromrgba(static_cast<int>(color.x * 255), static_cast<int>(color.y * 255), static_cast<int>(color.z * 255),
                    static_cast<int>(color.w * 255));
}

colorhelper* colorhelper::setrandomrgb() {
    // Drawn into locals one by one, since C++ leaves the evaluation order of function arguments
    // open and the channels could swap their draws.
    const int red = engine::uniformInt(0, 255);
    const int green = engine::uniformInt(0, 255);
    const int blue = engine::uniformInt(0, 255);
    return fromrgb(red, green, blue);
}

colorhelper* colorhelper::setrgba(int red, int green, int blue, int alpha) {
    color_ = {red, green, blue, alpha};
    return this;
}

colorhelper* colorhelper::setr(int value) {
    color_.red = value;
    return this;
}

colorhelper* colorhelper::setg(int value) {
    color_.green = value;
    return this;
}

colorhelper* colorhelper::setb(int value) {
    color_.blue = value;
    return this;
}

colorhelper* colorhelper::seta(int value) {
    color_.alpha = value;
    return this;
}

// Clamps on the side that delta pushes towards: 48, 128, 192 with -60 becomes -12, 68, 132 and
// then 0, 68, 132. Alpha gets no delta but passes through the same clamp.
colorhelper* colorhelper::deltargb(int delta) {
    setrgba(color_.red + delta, color_.green + delta, color_.blue + delta, color_.alpha);
    return delta <= 0 ? validateLowerBound() : validateUpperBound();
}

// The result may leave the range: 200 * 1.5 stays 300 until validateUpperBound() is called.
colorhelper* colorhelper::multiplyrgb(float factor) {
    return setrgba(static_cast<int>(color_.red * factor), static_cast<int>(color_.green * factor),
                   static_cast<int>(color_.blue * factor), color_.alpha);
}

colorhelper* colorhelper::validateUpperBound() {
    return setrgba(std::min(color_.red, 255), std::min(color_.green, 255), std::min(color_.blue, 255),
                   std::min(color_.alpha, 255));
}

colorhelper* colorhelper::validateLowerBound() {
    return setrgba(std::max(color_.red, 0), std::max(color_.green, 0), std::max(color_.blue, 0),
                   std::max(color_.alpha, 0));
}

colorhelper* colorhelper::invertrgb() {
    return fromrgb(255 - (color_.red & 255), 255 - (color_.green & 255), 255 - (color_.blue & 255));
}

colorhelper* colorhelper::cache() {
    cached_ = color_;
    return this;
}

// Mixes per channel and cuts off the fraction: from 100 to a cached 200, a share of 0.25 gives
// 125. Alpha keeps its own value.
colorhelper* colorhelper::interpolate(float share) {
    const auto mix = [share](int from, int to) { return static_cast<int>(to * share + from * (1 - share)); };
    return setrgba(mix(color_.red, cached_.red), mix(color_.green, cached_.green), mix(color_.blue, cached_.blue),
                   color_.alpha);
}

// Before the first cache() the remembered colour is all zeros, so this then compares with black.
bool colorhelper::isequalrgb() const { return comparergb(cached_.red, cached_.green, cached_.blue); }

bool colorhelper::isequalrgba() const { return isequalrgb() && color_.alpha == cached_.alpha; }

// The masks keep a channel out of its neighbours' bits, but they wrap rather than clamp: 256 reads
// as 0.
int colorhelper::gethex() const { return (color_.red & 255) << 16 | (color_.green & 255) << 8 | (color_.blue & 255); }

engine::ColorRgb colorhelper::get3B() const { return {color_.red, color_.green, color_.blue}; }

engine::ColorRgba colorhelper::get4B() const { return {color_.red, color_.green, color_.blue, color_.alpha}; }

engine::ColorRgbaF colorhelper::get4F() const {
    return {color_.red / 255.0f, color_.green / 255.0f, color_.blue / 255.0f, color_.alpha / 255.0f};
}

engine::Vec3 colorhelper::getvec3() const { return {color_.red / 255.0f, color_.green / 255.0f, color_.blue / 255.0f}; }

engine::Vec4 colorhelper::getvec4() const {
    return {color_.red / 255.0f, color_.green / 255.0f, color_.blue / 255.0f, color_.alpha / 255.0f};
}

bool colorhelper::isempty() const { return comparergb(0, 0, 0) && color_.alpha == 0; }

bool colorhelper::comparergb(int red, int green, int blue) const {
    return color_.red == red && color_.green == green && color_.blue == blue;
}

}  // namespace muvex
