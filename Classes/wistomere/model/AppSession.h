#pragma once

#include "common/model/ListedAppSession.h"
#include "engine/base/RefPtr.h"

namespace wistomere {

// What is kept on the device: the settings, and the stars that the player gave to each puzzle.
class AppSession : public common::ListedAppSession {
public:
    enum PersistentKey {
        MOVIE_MODE_ENABLED,  // no controls, and the answer comes by itself
        TUTORIAL_ENABLED,    // the drag hint
        SOUND_ENABLED,
        LANGUAGE,  // empty until the player has picked one
        UNKNOWN,
        LIKE_RATING,  // percent, by puzzle number
        DIFFICULTY_RATING,
    };
    static constexpr int PUZZLE_COUNT = 6;
    static const std::vector<std::string> LANGUAGES;

    AppSession();
    static void setInstance(AppSession* session);  // persistencehelper reads and writes it from now on
    static void clearSession();

    static std::string getStoredLanguage();
    static int getRating(PersistentKey key, int puzzle);
    static bool isRated(int puzzle);
    static void keepRating(PersistentKey key, int puzzle, int percent);
    // Whoever has worked out a riddle finds it marked, also when he leaves before he rates it.
    static void keepSolved(int puzzle);
    static int takeNewlyRated();  // the riddle that was rated for the first time since the last call, or 0

private:
    static engine::RefPtr<AppSession> instance;

    int newlyRated_ = 0;
};

}  // namespace wistomere
