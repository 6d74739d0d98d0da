#pragma once

#include <cstdint>
#include <iterator>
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

// One of a list that isn't empty, by a single draw.
template <class List>
auto pickOne(RandomEngine& generator, const List& list) {
    return *std::next(std::begin(list), uniformInt(generator, 0, static_cast<int>(std::size(list)) - 1));
}
template <class List>
auto pickOne(const List& list) {
    return pickOne(randomEngine(), list);
}

// From 0 to 1, by the C library's generator: it leaves the shared one alone.
float looseChance();

}  // namespace engine
