#include "engine/base/Random.h"

#include <algorithm>
#include <cstdlib>

namespace engine {

RandomEngine& randomEngine() {
    static RandomEngine generator;
    return generator;
}

void seedRandom(std::uint32_t seed) { randomEngine().seed(seed); }

int uniformInt(RandomEngine& generator, int a, int b) {
    const auto [low, high] = std::minmax(a, b);
    // 64 bits: all 2^32 values of an int may be asked for.
    const std::uint64_t count = static_cast<std::uint64_t>(static_cast<std::int64_t>(high) - low) + 1;
    // The lowest few products are drawn again, so that every value is equally likely.
    const std::uint64_t unfair = (std::uint64_t{1} << 32) % count;
    std::uint64_t product;
    do product = static_cast<std::uint64_t>(generator()) * count;
    while ((product & 0xffffffffu) < unfair);
    return static_cast<int>(low + static_cast<std::int64_t>(product >> 32));
}

float uniformFloat(RandomEngine& generator, float a, float b) {
    return static_cast<float>(a + (static_cast<double>(b) - a) * (generator() * 0x1p-32));
}

float looseChance() { return static_cast<float>(std::rand()) * 0x1p-31f; }

}  // namespace engine
