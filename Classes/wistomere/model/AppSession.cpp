/*
 * Holds the table of stored settings with their defaults, and connects the one instance to
 * persistencehelper. It must be set before a setting is read through that helper.
 */
#include "wistomere/model/AppSession.h"

#include "common/model/Languages.h"
#include "wistomere/model/Builders.h"

namespace wistomere {

RefPtr<AppSession> AppSession::instance;
const std::vector<std::string> AppSession::LANGUAGES = {"fr", "pl", "en"};

AppSession::AppSession()
    : ListedAppSession({
          {MOVIE_MODE_ENABLED, "MovieModeEnabled", false},
          {TUTORIAL_ENABLED, "TutorialEnabled", true},
          {SOUND_ENABLED, "SoundEnabled", true},
          {LANGUAGE, "Language", ""},
          {UNKNOWN, "Unknown", false},
      }) {}

void AppSession::setInstance(AppSession* session) {
    Assertion::make(!instance);
    // This reference keeps the settings alive, as their creator only autoreleases them.
    instance = session;
    persistencehelper::setstore(session);
}

void AppSession::clearSession() {
    // The helper lets go of the store before the instance is released, so it isn't left pointing
    // at a dead object.
    persistencehelper::setstore(nullptr);
    instance.reset();
}

std::string AppSession::getStoredLanguage() {
    return common::Languages::ifOffered("Language", persistencehelper::key(LANGUAGE)->getstring(), LANGUAGES);
}

}  // namespace wistomere
