#pragma once

#include "common/model/ListedAppSession.h"
#include "engine/base/RefPtr.h"

namespace wistomere {

// What is kept on the device: the settings, and nothing of the puzzles.
class AppSession : public common::ListedAppSession {
public:
    enum PersistentKey {
        MOVIE_MODE_ENABLED,  // no controls, and the answer comes by itself
        TUTORIAL_ENABLED,    // the drag hint
        SOUND_ENABLED,
        LANGUAGE,  // empty until the player has picked one
        UNKNOWN,
    };
    static constexpr int PUZZLE_COUNT = 6;
    static const std::vector<std::string> LANGUAGES;

    AppSession();
    static void setInstance(AppSession* session);  // persistencehelper reads and writes it from now on
    static void clearSession();

    static std::string getStoredLanguage();

private:
    static engine::RefPtr<AppSession> instance;
};

}  // namespace wistomere
