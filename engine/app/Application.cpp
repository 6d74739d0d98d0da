#include "engine/app/Application.h"

#include "engine/base/Clock.h"
#include "engine/services/Browser.h"

#include <cstdlib>

namespace engine {

namespace {
Application* running = nullptr;
std::string chosenLanguage;
constexpr const char* FALLBACK = "en";
}  // namespace

Application::Application() { running = this; }

Application::~Application() {
    if (running == this) running = nullptr;
}

Application* Application::get() { return running; }

void Application::setAnimationInterval(float) {}

void Application::setDeviceLanguage(const std::string& code) { chosenLanguage = code; }

std::string Application::getCurrentLanguageCode() const {
    if (!chosenLanguage.empty()) return chosenLanguage;
    return Clock::isScripted() ? FALLBACK : getSystemLanguage();  // the same everywhere in a scripted run
}

// The first of these that is set counts, but LANGUAGE is a list of wishes for whoever has any language at all.
std::string Application::getSystemLanguage() {
    const auto languageIn = [](const char* name) {
        const char* value = std::getenv(name);
        const std::string locale = value ? value : "";
        return locale.substr(0, locale.find_first_of("_.@:-"));  // "de" of "de_AT.UTF-8" and "de:en"
    };
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        const std::string language = languageIn(name);
        if (language.empty()) continue;
        if (language == "C" || language == "POSIX") return FALLBACK;
        const std::string wish = languageIn("LANGUAGE");
        return wish.empty() ? language : wish;
    }
    return FALLBACK;
}

std::string Application::getVersion() const { return "1.0"; }

bool Application::openUrl(const std::string& url) { return Browser::open(url); }

}  // namespace engine
