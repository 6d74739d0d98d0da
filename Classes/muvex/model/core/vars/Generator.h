#pragma once

#include "engine/base/Ref.h"

#include <cstdint>
#include <random>

namespace muvex::random {

// Chance that repeats: two generators with one seed give the same numbers, so a level or a replay can be built again.
class Generator : public engine::Ref {
public:
    // Only the low 32 bits of the seed count.
    static Generator* create(uint64_t seed) { return engine::autoreleased(new Generator(seed)); }
    explicit Generator(uint64_t seed) : twister(static_cast<uint32_t>(seed)), seed_(seed) {}

    uint64_t seed() const { return seed_; }

    std::mt19937 twister;  // draw from it with engine::uniformInt; a library's own distributions differ by library

private:
    uint64_t seed_;
};

}  // namespace muvex::random
