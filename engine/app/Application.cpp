#include "engine/app/Application.h"

#include "engine/base/Clock.h"
#include "engine/services/Browser.h"

#include <SDL.h>

namespace engine {

namespace {
Application* running = nullptr;
std::string chosenLanguage;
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
    constexpr const char* FALLBACK = "en";
    if (Clock::isScripted()) return FALLBACK;  // the same everywhere
    SDL_Locale* locales = SDL_GetPreferredLocales();
    std::string language = locales && locales[0].language ? locales[0].language : FALLBACK;
    SDL_free(locales);
    return language;
}

std::string Application::getVersion() const { return "1.0"; }

bool Application::openUrl(const std::string& url) { return Browser::open(url); }

}  // namespace engine
