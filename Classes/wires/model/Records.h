#pragma once

#include "wires/model/LevelType.h"

#include <array>
#include <vector>

namespace wires {

constexpr int HIGHEST_SCORE = 1000000000;  // that the store is believed; leaves room to add to it

// The player's best score in each world, and the worlds that those scores have opened.
class Records {
public:
    void load();  // from the store

    int getRecord(LevelType type) const;
    // Each mark that it passes, 12 or 22, opens one more world, but never more than `mostWorlds` at once.
    void setRecord(LevelType type, int score, int mostWorlds = 2);

    bool isLevelTypeUnlocked(LevelType type) const { return highestUnlocked_ >= static_cast<int>(type); }
    // Despite its name: true once the type has been played.
    bool isLevelTypeNeverPlayed(LevelType type) const { return highestPlayed_ >= static_cast<int>(type); }
    bool markPlayed(LevelType type);  // true when that is news

    // The worlds that a run may be given. The player's choice among them lasts until the next start.
    const std::vector<LevelType>& getAvailableLevelTypes() const { return available_; }
    bool isLevelTypeAvailable(LevelType type) const;
    void setLevelTypeAvailable(LevelType type, bool available);
    LevelType drawAvailableLevelType() const;

private:
    void offerUnlockedTypes();

    std::array<int, LEVEL_TYPE_COUNT> records_{};
    int highestUnlocked_ = 0;  // may run ahead of the last world
    int highestPlayed_ = 0;
    std::vector<LevelType> available_;
};

}  // namespace wires
