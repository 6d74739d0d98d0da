#pragma once

#include <string>

namespace wires {

// A stored number, 0 when there is none. One outside the range leaves a line in the log and counts as 0, too.
int readStoredInt(const std::string& key, int min, int max);

constexpr int HIGHEST_SCORE = 1000000000;  // leaves room to add to it

}  // namespace wires
