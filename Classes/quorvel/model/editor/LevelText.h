#pragma once

#include "engine/base/Containers.h"

#include <string>
#include <string_view>

namespace quorvel {

class BoardGameLevelDefinition;

// Levels as people write them, one after another, in the house's text format for entities:
//
//     level -size 12 -tag mirrorShapesTutorial
//     stage -type nobounce_collective -color 1 -offset 2 -build x./x./xx -piece xx
//     block -at 4 6 -shape xx
//     block -at 7 5 -shape xx
//     blank -at 3 3 -shape x
//     spike -at 3 4 -shape x
//
// A remark runs from "#" to the end of its line. Shapes stand row by row from the top. Cells count from the lower left
// of the board, whose border is row and column 0. `offset` is where the piece enters: the first quarter from the top,
// each side from its higher end.
//
// "chapter -rests 2 3 6" comes first: its two colours, 3 and 6, are worn by nothing in these levels.
//
// "make" stands for a row of levels that LevelMaker finds; its wishes are listed there. Two of them are drawings:
//
//     make -cut .b./aaa/c.d,aa/b. -map .w./ooo
//
// `cut` has a shape for each stage, in which "a" is the piece and every other letter a block. `map` lies in the middle
// of the board: "o" is a hole, "w" spikes.
class LevelText {
public:
    LevelText() = delete;

    // What can't be read is logged and left out. `source` names the text there.
    static engine::RefVector<BoardGameLevelDefinition> read(std::string_view text, const std::string& source);
    static std::string write(BoardGameLevelDefinition* level);
};

}  // namespace quorvel
