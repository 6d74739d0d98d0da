/*
 * Picks the language of the texts, loads them, and sets the font that goes with it. A stored code
 * passes through ifOffered() before it reaches loadTexts(), and updateFont() comes last because it
 * asks which language is now current. checkFileOf() only reports on the text file and changes
 * nothing that is shown.
 */
#include "common/model/Languages.h"

#include "engine/base/LogOnce.h"
#include "engine/files/Files.h"
#include "engine/files/KeyValueStore.h"
#include "muvex/utils/render/labelhelper.h"
#include "muvex/utils/stringhelper.h"
#include "muvex/view/widgets/Labels.h"
#include "muvexparser/model/parser/entity/ParsableEntityParser.h"

#include <algorithm>

namespace common {

using engine::KeyValueStore;
using muvex::stringhelper;

namespace {

constexpr const char* LANGUAGE_KEY = "languageCode";

// Languages that aren't listed here use the latin font, and so does a listed one whose field in
// Fonts is null.
constexpr std::pair<const char*, const char * Languages::Fonts::*> SCRIPTS[] = {
    {"zh", &Languages::Fonts::chinese}, {"ja", &Languages::Fonts::japanese}, {"ko", &Languages::Fonts::korean},
    {"hi", &Languages::Fonts::hindi},   {"th", &Languages::Fonts::thai},
};

muvex::parser::ParsableEntityParser* readTexts(const std::string& file) {
    using namespace muvex::parser;
    auto* texts = ParsableEntityParser::createUniform(ParsableEntityPropertyMappingType::LINE);
    texts->parse(file);
    return texts;
}

}  // namespace

const std::vector<std::string>& Languages::codes() {
    static const auto all = [] {
        std::vector<std::string> codes;
        for (const Flag& flag : FLAGS) {
            codes.emplace_back(flag.code);
            // The plain code follows its variant, "zh" after "zh-Hans". Codes without a variant
            // are added once, so the 15 flags give 17 codes.
            if (const std::string plain = withoutVariant(flag.code); plain != flag.code) codes.push_back(plain);
        }
        return codes;
    }();
    return all;
}

// Without a hyphen, find() gives npos and substr() returns the whole code.
std::string Languages::withoutVariant(const std::string& code) { return code.substr(0, code.find('-')); }

void Languages::updateFont(const Fonts& fonts) {
    const std::string language = withoutVariant(stringhelper::getlang());
    const char* font = fonts.latin;
    for (const auto& [code, ownFont] : SCRIPTS) {
        if (language == code && fonts.*ownFont) font = fonts.*ownFont;
    }
    muvex::Labels::font(font);
    muvex::labelhelper::defaultfont(font);
}

// A code that is refused turns into the empty one, so callers treat it just as if the player
// hadn't chosen.
std::string Languages::ifOffered(const std::string& key, const std::string& code,
                                 const std::vector<std::string>& offered) {
    if (code.empty() || std::ranges::count(offered, code) > 0) return code;
    engine::logErrorOnce("stored " + key, "The stored value \"%s\" is no language of this game", key.c_str());
    return "";
}

void Languages::loadTexts(const std::vector<std::string>& offered, const std::string& chosen) {
    stringhelper::load(offered, "en", chosen);
    checkFileOf(chosen.empty() ? stringhelper::getlang() : chosen);
}

// English stands in for whatever is lost, so nobody would notice otherwise.
void Languages::checkFileOf(const std::string& code) {
    const std::string file = "lang/" + code;
    // A complete file ends its last line with a newline. An empty text fails here too.
    if (!engine::Files::get().readText(file).ends_with('\n')) {
        return engine::logErrorOnce(file, "%s breaks off in the middle of a line", file.c_str());
    }
    // English is the measure for the others, so there is nothing to compare it with.
    if (code == "en") return;
    const auto* own = readTexts(file);
    auto* all = readTexts("lang/en");
    if (all->wasCutShort()) return;  // its last key may be a part of one
    for (const auto& english : all->getEntities()) {
        const auto* section = own->getFirst(english->name);
        for (const auto& text : english->properties) {
            // A section that is missing altogether lacks each of its texts. The first gap ends the
            // check, so a file with many gaps still gets one line.
            if (section && section->hasProperty(text->name)) continue;
            return engine::logErrorOnce(file, "%s lacks texts, from \"%s\" in \"%s\" on: English stands in",
                                        file.c_str(), text->name.c_str(), english->name.c_str());
        }
    }
}

std::string Languages::getLanguage() { return ifOffered(LANGUAGE_KEY, KeyValueStore::get().getString(LANGUAGE_KEY)); }

void Languages::load(const Fonts& fonts) {
    loadTexts(codes(), getLanguage());
    updateFont(fonts);
}

// The code has to be stored first, as load() reads it back from the store. One that isn't among
// codes() is stored as well, but load() then goes on as if none were chosen.
void Languages::setLanguage(const std::string& code, const Fonts& fonts) {
    KeyValueStore::get().setString(LANGUAGE_KEY, code);
    KeyValueStore::get().flush();
    load(fonts);
}

}  // namespace common
