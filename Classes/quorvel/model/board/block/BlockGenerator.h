#pragma once

#include "quorvel/model/board/BoardTypes.h"

#include <array>

namespace quorvel {

class BlockSet;

extern const std::array<std::array<engine::Vec2, 4>, 7> tetrominos;

// Fills a block set with new blocks.
namespace BlockGenerator {

void generateFromPoints(BlockSet* set, Points points, BlockColor color);  // moved to the origin
void generateSingle(BlockSet* set, BlockColor color);
void generateBlocks(BlockSet* set, int tetromino, BlockColor color);
void generateTetromino(BlockSet* set, BlockColor color);  // a random one
int getTetrominoOf(int pattern);                          // patterns run from 0 to 9; −1 for any other

}  // namespace BlockGenerator

}  // namespace quorvel
