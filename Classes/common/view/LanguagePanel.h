#pragma once

#include "common/model/Languages.h"
#include "common/view/ScenePanel.h"

#include <functional>
#include <string>

namespace common {

// The panel of flags on which a player chooses the language. Its scene file "scenes/language" has the pictures "bg",
// "highlight" and the flags, "englishFlag" and so on. What is on screen already keeps its texts.
class LanguagePanel : public ScenePanel {
public:
    struct Settings {
        Languages::Fonts fonts;
        std::string textSection{};          // has "language" and "close"; empty: the current section
        std::function<void()> playClick{};  // before the change and after it
        std::function<void(const std::string& from, const std::string& to)> onChosen{};  // after it
    };

    static LanguagePanel* open(const Settings& settings);

private:
    void addFlag(Image* flag, const Settings& settings);
    void choose(const std::string& code, const Settings& settings);
};

}  // namespace common
