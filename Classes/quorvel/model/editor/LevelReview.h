#pragma once

#include <string>
#include <vector>
#include "quorvel/model/levels/BoardGameLevelDefinition.h"

namespace quorvel {

// What a level must be like to go into the game, beyond being playable, and how its stars are measured.
class LevelReview {
public:
    LevelReview() = delete;

    static std::string findFlaw(BoardGameLevelDefinition* level);  // empty for a good one
    // The piece lies at the wall that it came through, and touches nothing else, not even by a corner.
    static std::string findFlawAtStart(BoardGameLevelDefinition* level, int stage);

    // The same for shapes that are turned or mirrored forms of each other.
    static std::string nameShape(const Points& shape);

    // The moves and drops that the best way through the level takes in its last stage: the game counts no others. 0
    // where chance lays the blocks, or nothing leads to the end.
    static int countBestMoves(BoardGameLevelDefinition* level);
    // Eight lengths from that one up. Within the second the player earns three stars, within the third two.
    static std::vector<int> getStarMarks(int bestMoves);
};

}  // namespace quorvel
