/*
 * Turns a key or a whole sentence into the text to show and the range of its clue. lookUp() finds
 * the text in the language file and parse() takes the marks out of it.
 */
#include "wistomere/model/puzzles/Narration.h"

#include "engine/text/Characters.h"
#include "muvex/utils/stringhelper.h"

#include <algorithm>
#include <cctype>
#include <string_view>

namespace wistomere {

namespace {

// Stops at the fourth blank and drops punctuation: "Sorry, one of the bottles was" becomes
// "sorry-one-of-the". Sentences that begin with the same four words share one entry in a section.
std::string firstWordsOf(const std::string& sentence) {
    std::string key;
    int words = 0;
    for (const unsigned char letter : sentence) {
        if (letter == ' ' && ++words == 4) break;
        if (letter == ' ') key += '-';
        if (std::isalnum(letter)) key += static_cast<char>(std::tolower(letter));
    }
    return key;
}

}  // namespace

Narration Narration::lookUp(const std::string& section, const std::string& key) {
    const bool isSentence = key.find(' ') != std::string::npos;
    const std::string name = isSentence ? firstWordsOf(key) : key;
    if (muvex::stringhelper::contains(section, name, true)) return parse(muvex::stringhelper::get(section, name));
    return parse(isSentence ? key : "");
}

Narration Narration::parse(std::string marked) {
    constexpr std::string_view OPEN = "<hint>", CLOSE = "</hint>";
    const std::size_t begin = marked.find(OPEN), end = marked.find(CLOSE, begin);
    if (end == std::string::npos) return {marked};

    // The later mark goes first, so that begin still holds. With the marks at bytes 2 and 10, the
    // clue then runs from 2 to 10 - 6 = 4.
    marked.erase(end, CLOSE.size()).erase(begin, OPEN.size());
    const auto charactersBefore = [&](std::size_t byte) {
        return static_cast<int>(engine::charactersOf(marked.substr(0, byte)).size());
    };
    // The text is copied, not moved, because charactersBefore() still reads it.
    return {marked, charactersBefore(begin), charactersBefore(end - OPEN.size())};
}

std::string withLineBreaks(std::string text) {
    std::ranges::replace(text, '#', '\n');
    return text;
}

}  // namespace wistomere
