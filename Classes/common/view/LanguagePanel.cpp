/*
 * Builds the panel of flags and switches the language when one is pressed. open() makes a button
 * of each flag that belongs to a known language; the button leads to choose(), which closes the
 * panel, changes the language and tells the game.
 */
#include "common/view/LanguagePanel.h"

#include "engine/base/LogOnce.h"
#include "muvex/utils/stringhelper.h"

#include <algorithm>

namespace common {

using muvex::stringhelper;

LanguagePanel* LanguagePanel::open(const Settings& settings) {
    auto* panel = autoreleased(new LanguagePanel);
    panel->build("scenes/language", {});
    panel->setName("languagePanel");
    // Must come before the headings, whose texts are looked up in the current section.
    if (!settings.textSection.empty()) stringhelper::set(settings.textSection);
    panel->addHeadings(stringhelper::get("language"), stringhelper::get("close"));
    for (Image* flag : panel->getLayout()->getImagesRegExp(".*Flag")) panel->addFlag(flag, settings);
    panel->show();
    return panel;
}

void LanguagePanel::addFlag(Image* flag, const Settings& settings) {
    // The entry "english" matches the picture "englishFlag".
    const auto* language = std::ranges::find_if(
        Languages::FLAGS, [&](const Languages::Flag& known) { return flag->name == std::string(known.name) + "Flag"; });
    if (language == std::end(Languages::FLAGS)) {
        // The sprite is already built, so it is hidden; it gets no button.
        flag->sprite->setVisible(false);
        const std::string file = "scenes/language/scene.txt";
        return engine::logErrorOnce(file, "%s: %s is the flag of no language", file.c_str(), flag->name.c_str());
    }
    engine::Node* highlight = getSprite("highlight");
    if (highlight && stringhelper::getlang() == language->code) highlight->setPosition(flag->sprite->getPosition());
    // The settings are copied, as the press comes after open() has returned.
    addButton(flag->sprite, [this, language, settings] { choose(language->code, settings); });
}

void LanguagePanel::choose(const std::string& code, const Settings& settings) {
    if (settings.playClick) settings.playClick();
    close();
    // Read before the change overwrites it. Choosing the current language again still reports,
    // with both codes equal.
    const std::string before = stringhelper::getlang();
    Languages::setLanguage(code, settings.fonts);
    if (settings.onChosen) settings.onChosen(before, code);
    if (settings.playClick) settings.playClick();
}

}  // namespace common
