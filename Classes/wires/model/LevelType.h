#pragma once

#include <string>

namespace wires {

// The worlds in which a run takes place. The numbers are stored, and sent with challenges.
enum class LevelType : int { SunnySky = 0, RainyCity = 1, NightOwls = 2, None = 3 };

constexpr int LEVEL_TYPE_COUNT = 3;

constexpr bool isLevelType(int number) { return number >= 0 && number < LEVEL_TYPE_COUNT; }

inline std::string getLevelTypeAsString(LevelType type) {
    constexpr const char* NAMES[LEVEL_TYPE_COUNT] = {"SunnySky", "RainyCity", "NightOwls"};
    return isLevelType(static_cast<int>(type)) ? NAMES[static_cast<int>(type)] : "Unknown";
}

}  // namespace wires
