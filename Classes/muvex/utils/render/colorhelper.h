#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vec3.h"

namespace muvex {

// One colour, put together in a chain from whatever format is at hand and read out in any other:
//
//     colorhelper::fromhex(0x3080C0)->deltargb(-30)->get3B()
//
// Components run from 0 to 255. Only the members that say so keep them in that range.
class colorhelper {
public:
    static colorhelper instance;

    // --- Start a chain: these set the shared instance ---
    static colorhelper* helper() { return &instance; }
    static colorhelper* from(int hex);  // 0xRRGGBB, opaque
    static colorhelper* fromhex(int hex) { return from(hex); }
    static colorhelper* from(int red, int green, int blue) { return fromrgba(red, green, blue, 255); }
    static colorhelper* fromrgb(int red, int green, int blue) { return fromrgba(red, green, blue, 255); }
    static colorhelper* fromrgba(int red, int green, int blue, int alpha);
    static colorhelper* from(const engine::ColorRgb& color);
    static colorhelper* from3b(const engine::ColorRgb& color) { return from(color); }
    static colorhelper* from(const engine::ColorRgba& color);
    static colorhelper* from4b(const engine::ColorRgba& color) { return from(color); }
    static colorhelper* from(const engine::ColorRgbaF& color);
    static colorhelper* fromvec3(const engine::Vec3& color);
    static colorhelper* fromvec4(const engine::Vec4& color);
    static colorhelper* setwhite() { return fromrgba(255, 255, 255, 255); }
    static colorhelper* setblack() { return fromrgba(0, 0, 0, 255); }
    static colorhelper* setrandomrgb();

    // --- Change ---
    colorhelper* setrgb(int red, int green, int blue) { return setrgba(red, green, blue, 255); }
    colorhelper* setrgba(int red, int green, int blue, int alpha);
    colorhelper* setr(int value);
    colorhelper* setg(int value);
    colorhelper* setb(int value);
    colorhelper* seta(int value);
    colorhelper* deltargb(int delta);  // darker below 0, lighter above, kept in range
    colorhelper* multiplyrgb(float factor);
    colorhelper* validateUpperBound();
    colorhelper* validateLowerBound();
    colorhelper* invertrgb();  // into the shared instance, opaque

    colorhelper* cache();                   // remembers this colour for the members below
    colorhelper* interpolate(float share);  // 0 keeps the colour, 1 gives the remembered one
    bool isequalrgb() const;
    bool isequalrgba() const;

    // --- Read ---
    int getr() const { return color_.red; }
    int getg() const { return color_.green; }
    int getb() const { return color_.blue; }
    int geta() const { return color_.alpha; }
    int gethex() const;
    engine::ColorRgb get3B() const;
    engine::ColorRgba get4B() const;
    engine::ColorRgbaF get4F() const;
    engine::Vec3 getvec3() const;
    engine::Vec4 getvec4() const;
    bool isempty() const;  // all four components 0
    bool comparergb(int red, int green, int blue) const;

private:
    struct Components {
        int red = 0;
        int green = 0;
        int blue = 0;
        int alpha = 0;
    };

    Components color_;
    Components cached_;
};

}  // namespace muvex
