#pragma once

namespace engine {

// How a movement gains and loses speed. Game files and tables use the numbers.
enum class EaseType {
    Linear = 0,
    SineIn = 1,
    SineOut = 2,
    SineInOut = 3,
    QuadIn = 4,
    QuadOut = 5,
    QuadInOut = 6,
    CubicIn = 7,
    CubicOut = 8,
    CubicInOut = 9,
    QuartIn = 10,
    QuartOut = 11,
    QuartInOut = 12,
    QuintIn = 13,
    QuintOut = 14,
    QuintInOut = 15,
    ExpoIn = 16,
    ExpoOut = 17,
    ExpoInOut = 18,
    CircIn = 19,
    CircOut = 20,
    CircInOut = 21,
    ElasticIn = 22,
    ElasticOut = 23,
    ElasticInOut = 24,  // period 0.3
    BackIn = 25,
    BackOut = 26,
    BackInOut = 27,
    BounceIn = 28,
    BounceOut = 29,
    BounceInOut = 30,
};

// Progress 0..1 → eased progress; 0 and 1 map to themselves. Any other number than those above: unchanged.
float ease(EaseType type, float progress);

// progress^rate, and its mirror image.
float easeRateIn(float progress, float rate);
float easeRateOut(float progress, float rate);

// The curve that mirrors this one, so that a reversed action retraces its path.
EaseType mirrored(EaseType type);

}  // namespace engine
