#pragma once

#include <string>

namespace common {

// A number from the store, or the fallback when there is none. What is no number, or one outside the range, leaves a
// line in the log and counts as none.
int readStoredInt(const std::string& key, int min, int max, int fallback = 0);
float readStoredChance(const std::string& key, float fallback);  // from 0 to 1

}  // namespace common
