#pragma once

#include "quorvel/model/levels/GameLevelSources.h"

#include <cstdint>

namespace quorvel {

class BoardGameLevelDefinition;
class GameLevelId;

// How screens begin, hold and leave levels.
class LevelFlow {
public:
    static constexpr int64_t STRUGGLE_MILLIS = 20000;  // on one level; then the player may skip it

    // Null, with a line in the log, when it can't be played.
    virtual BoardGameLevelDefinition* createGameDef(GameLevelId* id) = 0;
    virtual void loadGameDef() = 0;  // that of the current level, for loadGameLevel
    virtual BoardGameLevelDefinition* getGameDefinition() const = 0;

    virtual void loadGameLevel(GameLevelLoadSource source) = 0;
    virtual void unloadGameLevel(GameLevelUnloadSource source) = 0;
    virtual void reloadGameLevel(bool next, GameLevelUnloadSource source) = 0;
    virtual void reloadPreviousLevel() = 0;
    virtual void continueGameLevel(bool currentPackOnly) = 0;  // the next unfinished level, or the next pack
    virtual void continueChaper() = 0;

    // Without a board nothing happens.
    virtual void pauseGameplay() = 0;
    virtual void unpauseGameplay() = 0;

    virtual bool isNotPlaying() const = 0;
    virtual bool isSkipLevelEnabled(bool requireStruggle) const = 0;

protected:
    ~LevelFlow() = default;
};

namespace flow {
LevelFlow* levels();
}

}  // namespace quorvel
