#pragma once

#include "engine/base/Containers.h"
#include "quorvel/model/levels/BoardGameLevelDefinition.h"

namespace quorvel {

// Invents levels by the row and keeps those that can be solved as wished. The same wishes always give the same levels.
class LevelMaker {
public:
    struct Range {
        int from = 0;
        int to = 0;
    };
    struct Wishes {
        int count = 1;      // levels, the easiest first
        int firstSeed = 1;  // chance begins here and counts up
        BoardStageType type = BoardStageType::SimpleCollective;
        int boardSize = 12;
        int stages = 1;
        Range cells = {5, 5};    // to build in each stage: rises from the first level to the last
        Range pieces = {1, 3};   // cells of each block, and of the piece
        Range length = {1, 99};  // moves and drops of the shortest solution, all stages together
        int blanks = 0;          // cells
        int spikes = 0;
        bool traps = false;    // there is something that mustn't be picked up yet
        bool corners = false;  // the shortest solution goes round a corner
        bool inland = false;   // and comes to rest at a hole
        int fetched = 0;  // above 0: before the others comes a stage of so many cells, whose blocks appear one by one
        std::string tag;  // of the first one
        std::vector<int> colors;         // of its stages: a heart is red; the others take turns
        std::vector<int> restingColors;  // that nothing in the chapter wears, since its ground is of that colour

        // Drawn by hand, in place of chance; only where the blocks lie is searched for.
        std::vector<std::vector<Points>> cuts;  // for each stage the parts of its shape, the piece first
        Points drawnBlanks;                     // cells of the board
        Points drawnSpikes;
        std::vector<Points> reserved;  // shapes that later levels are drawn with
    };

    LevelMaker() = delete;

    // Adds them to a chapter, with shapes that it doesn't have yet and in colours that take turns. Fewer than wished
    // when they can't be found; that is logged.
    static void make(const Wishes& wishes, engine::RefVector<BoardGameLevelDefinition>& chapter);
};

}  // namespace quorvel
