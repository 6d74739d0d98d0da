#include "engine/text/Characters.h"

#include <hb.h>

#include <string_view>

namespace engine {

namespace {

// Signs that mustn't begin a line, and those that mustn't end one. Some Thai vowels are written behind or before the
// letter that they belong to.
constexpr std::u32string_view CLOSING =
    U"、。，．・：；？！）」』】》〉〕］｝’”…‥ー々ぁぃぅぇぉっゃゅょァィゥェォッャュョะาำๆฯ,.:;?!)]}%";
constexpr std::u32string_view PAUSES = U"、。，；：！？…";
constexpr std::u32string_view OPENING = U"（「『【《〈〔［｛‘“เแโใไ([{";

// Chinese and Japanese, which are written without blanks. Korean has them.
bool isIdeographic(char32_t c) {
    return (c >= 0x2e80 && c <= 0x9fff) || (c >= 0xf900 && c <= 0xfaff) || (c >= 0xff00 && c <= 0xffef) ||
           (c >= 0x20000 && c <= 0x3ffff);
}

}  // namespace

std::u32string charactersOf(const std::string& utf8) {
    hb_buffer_t* buffer = hb_buffer_create();
    hb_buffer_add_utf8(buffer, utf8.data(), int(utf8.size()), 0, int(utf8.size()));
    unsigned count = 0;
    const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
    std::u32string characters;
    characters.reserve(count);
    for (unsigned i = 0; i < count; ++i) characters.push_back(infos[i].codepoint);
    hb_buffer_destroy(buffer);
    return characters;
}

bool isBlank(char32_t character) { return character <= U' ' || character == U'\u3000'; }

bool mayBreakBetween(char32_t before, char32_t after) {
    if (!mayPart(before, after)) return false;
    return isBlank(before) || isIdeographic(before) || isIdeographic(after);
}

bool pausesBetween(char32_t before, char32_t after) {
    return mayPart(before, after) && (isBlank(before) || PAUSES.find(before) != PAUSES.npos);
}

bool beginsWord(char32_t before, char32_t after) {
    const auto isHiragana = [](char32_t c) { return c >= 0x3040 && c <= 0x309f; };
    return isHiragana(before) && isIdeographic(after) && !isHiragana(after) && mayPart(before, after);
}

bool mayPart(char32_t before, char32_t after) {
    return !isBlank(after) && CLOSING.find(after) == CLOSING.npos && OPENING.find(before) == OPENING.npos;
}

}  // namespace engine
