#pragma once

#include "engine/base/Ref.h"
#include "muvex/utils/Storable.h"

#include <vector>

namespace quorvel {

struct GameLevelStageSolutionDefinition {
    int moves = 0;
    int drops = 0;
};

struct GameLevelStageSolutionListDefinition {
    int index = 0;  // of the stage
    int solutionCount = 0;
    std::vector<GameLevelStageSolutionDefinition> solutions;  // the best ones
};

// In how few moves a level can be done, as a file beside it tells. The player's stars are measured by it.
class BoardGameLevelSolutionDefinition : public engine::Ref, public muvex::Storable {
public:
    using Solution = GameLevelStageSolutionDefinition;
    using Stage = GameLevelStageSolutionListDefinition;

    static BoardGameLevelSolutionDefinition* create();

    engine::Dictionary* toDict() override;
    void fromDict(engine::Dictionary* dictionary) override;  // adds to what is there

    std::vector<Stage> stages;
};

}  // namespace quorvel
