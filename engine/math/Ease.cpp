/*
 * Bends a progress from 0 to 1 along one of ten curves. Each curve is written once, as its way in;
 * along derives the other two ways, and ease finds curve and way by arithmetic on the type's
 * number. CURVES and Way therefore have to keep the order of EaseType.
 */
#include "engine/math/Ease.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace engine {

namespace {

constexpr float PI = std::numbers::pi_v<float>;
constexpr float ELASTIC_PERIOD = 0.3f;
constexpr float OVERSHOOT = 1.70158f;  // "back" passes the end by a tenth

// Each curve's way in; the way out is its mirror image.
float sineIn(float t) { return 1 - std::cos(t * PI / 2); }
float quadIn(float t) { return t * t; }
float cubicIn(float t) { return t * t * t; }
float quartIn(float t) { return t * t * t * t; }
float quintIn(float t) { return t * t * t * t * t; }
// At 0 this gives 2^-10, about 0.001; ease returns the ends itself, so the curve still starts at
// 0.
float expoIn(float t) { return std::pow(2.0f, 10 * (t - 1)); }
float circIn(float t) { return 1 - std::sqrt(std::max(0.0f, 1 - t * t)); }
float elasticIn(float t) {
    return -std::pow(2.0f, 10 * (t - 1)) * std::sin((t - 1 - ELASTIC_PERIOD / 4) * 2 * PI / ELASTIC_PERIOD);
}
float backIn(float t) { return t * t * ((OVERSHOOT + 1) * t - OVERSHOOT); }
float bounceIn(float t) {
    // From here on t runs along the way out, whose arcs meet at height 1 and dip to 0.75, 0.9375
    // and 0.984375.
    t = 1 - t;
    float height;
    if (t < 1 / 2.75f) {
        height = 7.5625f * t * t;
    } else if (t < 2 / 2.75f) {
        t -= 1.5f / 2.75f;
        height = 7.5625f * t * t + 0.75f;
    } else if (t < 2.5f / 2.75f) {
        t -= 2.25f / 2.75f;
        height = 7.5625f * t * t + 0.9375f;
    } else {
        t -= 2.625f / 2.75f;
        height = 7.5625f * t * t + 0.984375f;
    }
    return 1 - height;
}

constexpr float (*CURVES[])(float) = {sineIn, quadIn, cubicIn,   quartIn, quintIn,
                                      expoIn, circIn, elasticIn, backIn,  bounceIn};

enum Way { In, Out, InOut };

template <typename Curve>
float along(Way way, float t, Curve in) {
    switch (way) {
        case In:
            return in(t);
        case Out:
            return 1 - in(1 - t);
        case InOut:
            break;
    }
    // With quadIn, 0.25 gives 0.25 / 2 = 0.125 and 0.75 gives 1 - 0.125 = 0.875; the halves meet
    // at 0.5.
    return t < 0.5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2;
}

bool isCurve(EaseType type) { return type >= EaseType::SineIn && type <= EaseType::BounceInOut; }

}  // namespace

float ease(EaseType type, float progress) {
    if (!isCurve(type) || progress <= 0 || progress >= 1) return progress;
    // CubicOut is 8, so number is 7: 7 / 3 picks cubicIn and 7 % 3 picks Out.
    const int number = static_cast<int>(type) - 1;
    return along(static_cast<Way>(number % 3), progress, CURVES[number / 3]);
}

// Negative progress is raised to 0, since a fractional power of it would be NaN.
float easeRateIn(float progress, float rate) { return std::pow(std::max(progress, 0.0f), rate); }

float easeRateOut(float progress, float rate) { return std::pow(std::max(progress, 0.0f), 1 / rate); }

EaseType mirrored(EaseType type) {
    if (!isCurve(type)) return type;
    const int number = static_cast<int>(type) - 1;
    // In steps up to Out, Out steps back to In, and InOut is its own mirror: QuadIn, 4, becomes 5.
    constexpr int OTHER_WAY[] = {1, -1, 0};
    return static_cast<EaseType>(static_cast<int>(type) + OTHER_WAY[number % 3]);
}

}  // namespace engine
