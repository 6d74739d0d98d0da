#pragma once

#include <string>
#include <vector>

namespace common {

// The languages that the games speak, their flags, and the fonts that have their letters.
class Languages {
public:
    struct Flag {
        const char* name;  // its picture is called this followed by "Flag"
        const char* code;
    };
    static constexpr Flag FLAGS[] = {
        {"english", "en"},      {"french", "fr"},       {"italian", "it"}, {"german", "de"},   {"spanish", "es"},
        {"chinese", "zh-Hans"}, {"brazilian", "pt-BR"}, {"russian", "ru"}, {"japanese", "ja"}, {"korean", "ko"},
        {"turkish", "tr"},      {"malay", "ms"},        {"hindi", "hi"},   {"thai", "th"},     {"polish", "pl"},
    };
    static const std::vector<std::string>& codes();              // those of the flags, and "zh" and "pt"
    static std::string withoutVariant(const std::string& code);  // "pt" for "pt-BR"

    struct Fonts {
        const char* latin;
        const char* chinese = "NotoSansSC-Thin";
        const char* japanese = "NotoSansJP-Thin";
        const char* korean = "NotoSansKR-Thin";
        const char* hindi = "NotoSansDevanagari-Thin";
        const char* thai = "Kanit-Thin";
    };
    static void updateFont(const Fonts& fonts);  // labels made from now on can show the current language

    // The stored code; empty, with one line in the log that names the key, when it is none of those offered. A code
    // becomes a part of file names.
    static std::string ifOffered(const std::string& key, const std::string& code,
                                 const std::vector<std::string>& offered = codes());
    // Those of the chosen language, else of the device's, else English.
    static void loadTexts(const std::vector<std::string>& offered, const std::string& chosen);
    static void checkFileOf(const std::string& code);  // one line in the log when it is missing or cut

    // --- For games that store the player's choice as "languageCode" ---
    static std::string getLanguage();                                      // empty while the player hasn't chosen
    static void load(const Fonts& fonts);                                  // texts and font, at the start
    static void setLanguage(const std::string& code, const Fonts& fonts);  // loads its texts and font, and stores it
};

}  // namespace common
