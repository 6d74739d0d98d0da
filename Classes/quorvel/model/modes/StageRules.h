#pragma once

#include "quorvel/model/levels/BoardGameLevelDefinition.h"
#include "quorvel/model/modes/GameMode.h"
#include "quorvel/model/solution/BoardSolutionContext.h"

namespace quorvel {

// What the type of a stage means: for the game that plays it, and for the tool that says whether a level can be won.
struct StageRules {
    GameMode::SpawnType spawnType = GameMode::SpawnType::Collective;
    int stagesAhead = 0;     // whose blocks lie there already, beside the stage's own
    bool holdsThem = false;  // they can't be picked up before their turn
    bool bounces = true;     // a piece goes round the corners of the board

    static const StageRules& of(BoardStageType type);
    static BoardSolutionContext::Goal goalOf(GameMode::SpawnType type);  // what a search has to find
};

}  // namespace quorvel
