/*
 * Turns the reasons for loading and unloading a level into fixed names, with one overload for each
 * enum. "Continued" occurs in both, so the name alone doesn't tell a load from an unload.
 */
#include "quorvel/model/state/GameLevelSources.h"

namespace quorvel {

const char* getSourceName(GameLevelLoadSource source) {
    switch (source) {
        case GameLevelLoadSource::Selected: return "Selected";
        case GameLevelLoadSource::Continued: return "Continued";
        case GameLevelLoadSource::CameBack: return "CameBack";
        case GameLevelLoadSource::Restarted: return "Restarted";
        // Also catches values that have no case of their own above.
        default: return "Other";
    }
}

const char* getSourceName(GameLevelUnloadSource source) {
    switch (source) {
        case GameLevelUnloadSource::Complete: return "Complete";
        case GameLevelUnloadSource::GameOver: return "GameOver";
        case GameLevelUnloadSource::Leave: return "Leave";
        case GameLevelUnloadSource::LeaveForPrevious: return "LeaveForPrevious";
        case GameLevelUnloadSource::Continued: return "Continued";
        case GameLevelUnloadSource::Skipped: return "Skipped";
        default: return "Other";
    }
}

}  // namespace quorvel
