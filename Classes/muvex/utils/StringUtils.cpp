/*
 * Replaces the first match in a text, or shortens a text without splitting a UTF-8 character.
 */
#include "muvex/utils/StringUtils.h"

namespace muvex {

bool StringUtils::replace(std::string& text, std::string_view from, std::string_view to) {
    const size_t at = text.find(from);
    if (at == std::string::npos) return false;
    text.replace(at, from.size(), to);
    return true;
}

std::string StringUtils::shorten(const std::string& text, size_t characters) {
    constexpr size_t DOTS = 3;
    size_t count = 0, cut = text.size();
    for (size_t i = 0; i < text.size(); ++i) {
        // Continuation bytes have the form 10xxxxxx.
        const bool startsCharacter = (text[i] & 0xC0) != 0x80;
        if (!startsCharacter) continue;
        // Leaves room for the dots, so characters has to be at least 3: "abcdefgh" with 6 gives
        // "abc...".
        if (count == characters - DOTS) cut = i;
        if (++count > characters) return text.substr(0, cut) + "...";
    }
    return text;
}

}  // namespace muvex
