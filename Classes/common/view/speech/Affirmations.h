#pragma once

#include <string>

namespace common {

// A word of praise from the texts' section "affirmations". One that stands for several keys is no likelier for it.
std::string getRandomAffirmation();

}  // namespace common
