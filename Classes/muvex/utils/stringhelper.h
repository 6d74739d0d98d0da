#pragma once

#include "muvex/utils/StringPackage.h"

#include <string>
#include <vector>

namespace muvex {

// What the game says, in the player's language, or else in the fallback language.
//
//     stringhelper::load({"en", "fr"}, "en", "");
//     label->setString(stringhelper::get("menu", "play"));
class stringhelper {
public:
    // Takes the wanted language, else the device's if it is among these, else the fallback.
    static StringPackage* load(const std::vector<std::string>& languages, const std::string& fallback,
                               const std::string& wanted);
    static StringPackage* load(const std::string& language);
    static StringPackage* load();  // reads the present language anew
    static std::string getlang();

    static stringhelper* set(const std::string& section);
    static stringhelper* set(const std::string& section, const std::string& key);  // for `get()`; selects no section

    static std::string get();
    static std::string get(const std::string& key);
    static std::string get(const std::string& section, const std::string& key);
    static bool contains(const std::string& key, bool withFallback);
    static bool contains(const std::string& section, const std::string& key, bool withFallback);

    static StringPackage* getStringPackage();
    static StringPackage* getFallbackStringPackage();

    // "a,b,,c" gives four pieces; a separator at the very end adds none.
    static void split(const std::string& text, char separator, std::vector<std::string>& pieces);
    static std::vector<std::string> split(const std::string& text, char separator);

private:
    static stringhelper instance;

    std::string section_;
    std::string key_;
    std::string language_;
    std::string fallbackLanguage_;
    AtomicRef<StringPackage*> package_;  // read on first use
    AtomicRef<StringPackage*> fallbackPackage_;
};

}  // namespace muvex
