#pragma once

#include "vashtel/model/GameMode.h"
#include "vashtel/model/progress/VSHAppSession.h"

namespace vashtel {

// A way to play that the menu offers.
struct OfferedMode {
    GameMode mode;
    const char* name;
    const char* icon;
    const char* statsMessage;
    Key::Id bestScore;  // followed by the keys of times played, circles passed and best combo
};

inline constexpr OfferedMode OFFERED_MODES[] = {
    {GameMode::Mission, "Mission", "modes/icons/missionicon.png", "Mission mode", Key::MissionBestScore},
    {GameMode::Race, "Race", "modes/icons/chasericon.png", "Race mode", Key::RaceBestScore},
    {GameMode::Gravity, "Cannons", "modes/icons/cannonicon.png", "Cannon mode", Key::GravityBestScore},
    {GameMode::Timed, "Timelapse", "modes/icons/timeicon.png", "Timelapse mode", Key::TimedBestScore},
};

}  // namespace vashtel
