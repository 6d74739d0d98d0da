#pragma once

#include <string>

namespace wires {

// What is no number, or one outside the range, leaves a line in the log and counts as none.
int readStoredInt(const std::string& key, int min, int max);     // 0 when there is none
float readStoredChance(const std::string& key, float fallback);  // from 0 to 1

constexpr int HIGHEST_SCORE = 1000000000;  // leaves room to add to it

}  // namespace wires
