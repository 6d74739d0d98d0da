#pragma once

#include <cstdint>
#include <random>

namespace engine {

using RandomEngine = std::mt19937;

// The generator that everybody shares.
RandomEngine& randomEngine();
void seedRandom(std::uint32_t seed);

// Both ends included; reversed ends are legal. The same numbers with every C++ library, since levels and
// replays depend on them.
int uniformInt(RandomEngine& generator, int a, int b);
float uniformFloat(RandomEngine& generator, float a, float b);  // a + (b - a) * draw / 2^32

inline int uniformInt(int a, int b) { return uniformInt(randomEngine(), a, b); }
inline float uniformFloat(float a, float b) { return uniformFloat(randomEngine(), a, b); }

}  // namespace engine
