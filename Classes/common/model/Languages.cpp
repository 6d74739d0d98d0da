#include "common/model/Languages.h"

#include "engine/base/Complaints.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/KeyValueStore.h"
#include "muvex/utils/render/labelhelper.h"
#include "muvex/utils/stringhelper.h"
#include "muvex/view/widgets/Labels.h"

#include <algorithm>

namespace common {

using engine::KeyValueStore;
using muvex::stringhelper;

namespace {

constexpr const char* languageKey = "languageCode";

constexpr std::pair<const char*, const char * Languages::Fonts::*> scripts[] = {
    {"zh", &Languages::Fonts::chinese}, {"ja", &Languages::Fonts::japanese}, {"ko", &Languages::Fonts::korean},
    {"hi", &Languages::Fonts::hindi},   {"th", &Languages::Fonts::thai},
};

}  // namespace

const std::vector<std::string>& Languages::codes() {
    static const std::vector<std::string> all = {"en", "fr", "it", "de", "es", "zh-Hans", "zh", "pt-BR", "pt",
                                                 "ru", "ja", "ko", "tr", "ms", "hi",      "th", "pl"};
    return all;
}

std::string Languages::withoutVariant(const std::string& code) { return code.substr(0, code.find('-')); }

void Languages::updateFont(const Fonts& fonts) {
    const std::string language = withoutVariant(stringhelper::getlang());
    const char* font = fonts.latin;
    for (const auto& [code, ownFont] : scripts) {
        if (language == code) font = fonts.*ownFont;
    }
    muvex::Labels::font(font);
    muvex::labelhelper::defaultfont(font);
}

std::string Languages::getLanguage() {
    const std::string code = KeyValueStore::get().getString(languageKey);
    return std::ranges::find(codes(), code) == codes().end() ? "" : code;
}

// English stands in for whatever is lost, so nobody would notice otherwise.
void Languages::checkFileOf(const std::string& code) {
    const std::string file = "lang/" + code;
    if (!engine::Files::get().readText(file).ends_with('\n')) {
        engine::complain(file, "%s breaks off in the middle of a line", file.c_str());
    }
}

void Languages::load(const Fonts& fonts) {
    const std::string chosen = getLanguage();
    if (chosen != KeyValueStore::get().getString(languageKey)) {
        engine::logError("The stored \"%s\" is no language of this game", languageKey);
    }
    stringhelper::load(codes(), "en", chosen);
    checkFileOf(chosen.empty() ? stringhelper::getlang() : chosen);
    updateFont(fonts);
}

void Languages::setLanguage(const std::string& code, const Fonts& fonts) {
    KeyValueStore::get().setString(languageKey, code);
    KeyValueStore::get().flush();
    load(fonts);
}

}  // namespace common
