#pragma once

#include <string>

namespace engine {

// What is no valid UTF-8 becomes a replacement sign.
std::u32string charactersOf(const std::string& utf8);

bool isBlank(char32_t character);
// Whether this is a good place for a line to end.
bool mayBreakBetween(char32_t before, char32_t after);
// A better one: a reader would pause there, too.
bool pausesBetween(char32_t before, char32_t after);
// In Japanese, as far as the letters tell: a word mostly begins with another kind than the one before ends with.
bool beginsWord(char32_t before, char32_t after);
// False where not even a line without a good place may end, as before a full stop or a blank.
bool mayPart(char32_t before, char32_t after);

}  // namespace engine
