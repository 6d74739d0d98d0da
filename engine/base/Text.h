#pragma once

#include <string>

namespace engine {

// How numbers and truth values are read from texts and written as texts, everywhere the same and whatever the
// player's language settings. Numbers out of range give the nearest one that fits.

int leadingInt(const std::string& text);      // 0 when it begins with no number
float leadingFloat(const std::string& text);  // as leadingInt; never infinite or "not a number"
bool isTrueText(const std::string& text);     // all but "", "0" and "false"
int toInt(double number);                     // towards 0
std::string toText(float number);             // the shortest that reads back as the same number

}  // namespace engine
