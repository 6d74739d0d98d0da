#pragma once

#include "engine/base/RefPtr.h"
#include "muvex/model/state/AppSession.h"

namespace wistomere {

// What is kept on the device: the settings, and the stars that the player gave to each puzzle.
class AppSession : public muvex::AppSession {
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

    static void setInstance(AppSession* session);  // persistencehelper reads and writes it from now on
    static void clearSession();

    void init() override;
    void loadConfig(const std::string& fileName);  // overrides stored settings; the file may be missing

    static std::string getStoredLanguage();
    static int getRating(PersistentKey key, int puzzle);

private:
    static engine::RefPtr<AppSession> instance;

    void initPersistentKeyMapping();
    void validatePersistentKeyNames();
    void checkStoredValues();
    void checkLanguage();
};

}  // namespace wistomere
