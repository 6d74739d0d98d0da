#include "wistomere/model/AppSession.h"

#include "common/model/Languages.h"
#include "engine/files/KeyValueStore.h"
#include "wistomere/Builders.h"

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
          {LIKE_RATING, "LikeRating", 80, 100, {{1, PUZZLE_COUNT}}},
          {DIFFICULTY_RATING, "DifficultyRating", 80, 100, {{1, PUZZLE_COUNT}}},
      }) {}

void AppSession::setInstance(AppSession* session) {
    Assertion::make(!instance);
    instance = session;
    persistencehelper::setstore(session);
}

void AppSession::clearSession() {
    persistencehelper::setstore(nullptr);
    instance.reset();
}

std::string AppSession::getStoredLanguage() {
    return common::Languages::ifOffered("Language", persistencehelper::key(LANGUAGE)->getstring(), LANGUAGES);
}

int AppSession::getRating(PersistentKey key, int puzzle) {
    return persistencehelper::key(key)->index(puzzle)->getint();
}

bool AppSession::isRated(int puzzle) { return engine::KeyValueStore::get().has("LikeRating" + std::to_string(puzzle)); }

void AppSession::keepRating(PersistentKey key, int puzzle, int percent) {
    if (!isRated(puzzle)) instance->newlyRated_ = puzzle;
    persistencehelper::key(key)->index(puzzle)->setint(percent);
    persistencehelper::flush();
}

void AppSession::keepSolved(int puzzle) {
    if (!isRated(puzzle)) keepRating(LIKE_RATING, puzzle, getRating(LIKE_RATING, puzzle));
}

int AppSession::takeNewlyRated() { return std::exchange(instance->newlyRated_, 0); }

}  // namespace wistomere
