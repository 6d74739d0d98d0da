/*
 * Picks a language, reads its texts and looks them up, turning to the fallback language for what
 * is missing. load() drops both packages and reads the main one at once; the fallback is read when
 * a lookup first needs it. The chosen section is remembered here as well as in the main package,
 * so that the fallback can be set to it before use. After a load, select the section again, as the
 * new package isn't given the old one.
 */
#include "muvex/utils/stringhelper.h"

#include "engine/app/Application.h"
#include "engine/files/Files.h"

#include <algorithm>

namespace muvex {

namespace {

std::string fileOf(const std::string& language) { return "lang/" + language; }

std::string deviceLanguage() {
    const auto* application = engine::Application::get();
    return application ? application->getCurrentLanguageCode() : std::string();
}

}  // namespace

stringhelper stringhelper::instance;

StringPackage* stringhelper::load(const std::vector<std::string>& languages, const std::string& fallback,
                                  const std::string& wanted) {
    // A wanted language needs no place in the list, only a file. With en and fr listed and en as
    // fallback, a device set to de gets en.
    std::string language = wanted;
    if (language.empty()) {
        language = deviceLanguage();
        if (std::find(languages.begin(), languages.end(), language) == languages.end()) language = fallback;
    }
    // Covers a wanted or listed language that has no file. The fallback itself is not checked.
    if (!engine::Files::get().exists(fileOf(language))) language = fallback;
    instance.fallbackLanguage_ = fallback;
    return load(language);
}

// Keeps the fallback language of the earlier load.
StringPackage* stringhelper::load(const std::string& language) {
    instance.language_ = language;
    return load();
}

StringPackage* stringhelper::load() {
    instance.package_.reset();
    instance.fallbackPackage_.reset();
    return getStringPackage();
}

std::string stringhelper::getlang() { return instance.language_; }

StringPackage* stringhelper::getStringPackage() {
    if (!instance.package_) instance.package_ = StringPackage::create(fileOf(instance.language_));
    return instance.package_;
}

StringPackage* stringhelper::getFallbackStringPackage() {
    // With equal languages one package serves as both, so the file isn't read twice.
    if (instance.fallbackLanguage_ == instance.language_) return getStringPackage();
    auto& package = instance.fallbackPackage_;
    if (!package) package = StringPackage::create(fileOf(instance.fallbackLanguage_));
    return package;
}

stringhelper* stringhelper::set(const std::string& section) {
    instance.section_ = section;
    getStringPackage()->set(section);
    return &instance;
}

stringhelper* stringhelper::set(const std::string& section, const std::string& key) {
    instance.section_ = section;
    instance.key_ = key;
    return &instance;
}

std::string stringhelper::get() { return get(instance.key_); }

std::string stringhelper::get(const std::string& key) {
    std::string text = getStringPackage()->get(key);
    // An empty text counts as missing, so a blank entry shows the fallback's text.
    if (!text.empty()) return text;
    auto* fallback = getFallbackStringPackage();
    // The fallback package has a section of its own, which may be unset or left from an earlier
    // lookup.
    fallback->set(instance.section_);
    return fallback->get(key);
}

std::string stringhelper::get(const std::string& section, const std::string& key) {
    set(section);
    return get(key);
}

bool stringhelper::contains(const std::string& key, bool withFallback) {
    if (getStringPackage()->contains(key)) return true;
    if (!withFallback) return false;
    auto* fallback = getFallbackStringPackage();
    fallback->set(instance.section_);
    return fallback->contains(key);
}

bool stringhelper::contains(const std::string& section, const std::string& key, bool withFallback) {
    set(section);
    return contains(key, withFallback);
}

// Adds to the pieces already there without clearing them. An empty text adds none.
void stringhelper::split(const std::string& text, char separator, std::vector<std::string>& pieces) {
    for (size_t start = 0; start < text.size();) {
        // Without a further separator, find() returns npos, which min() turns into the text's end.
        // In "a,b" the pieces end at 1 and 3, and start then becomes 4, which ends the loop.
        const size_t end = std::min(text.find(separator, start), text.size());
        pieces.push_back(text.substr(start, end - start));
        start = end + 1;
    }
}

std::vector<std::string> stringhelper::split(const std::string& text, char separator) {
    std::vector<std::string> pieces;
    split(text, separator, pieces);
    return pieces;
}

}  // namespace muvex
