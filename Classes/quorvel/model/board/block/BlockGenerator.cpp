/*
 * Turns lists of cells into the blocks of a set. The blocks go in through BlockSet::addNewBlock(),
 * neither added to the view nor attached to the board, and the set's size is set afterwards.
 */
#include "quorvel/model/board/block/BlockGenerator.h"

#include "engine/base/Random.h"
#include "quorvel/model/board/BoardMath.h"
#include "quorvel/model/board/block/BlockSet.h"

#include <set>

namespace quorvel {

using engine::Vec2;

const std::array<std::array<Vec2, 4>, 7> tetrominos = {{
    {Vec2(-1, 0), Vec2(0, 0), Vec2(1, 0), Vec2(0, 1)},
    {Vec2(-1, 0), Vec2(0, 0), Vec2(1, 0), Vec2(1, 1)},
    {Vec2(-1, 0), Vec2(-2, 0), Vec2(0, 0), Vec2(1, 0)},
    {Vec2(-1, 0), Vec2(0, 0), Vec2(0, 1), Vec2(1, 1)},
    {Vec2(-1, 0), Vec2(0, 0), Vec2(1, 0), Vec2(-1, 1)},
    {Vec2(1, 0), Vec2(0, 0), Vec2(0, 1), Vec2(-1, 1)},
    {Vec2(0, 0), Vec2(1, 0), Vec2(0, 1), Vec2(1, 1)},
}};

namespace {

void add(BlockSet* set, const Vec2& cell, BlockColor color) {
    set->addNewBlock(static_cast<int>(cell.x), static_cast<int>(cell.y), color, false, false);
}

}  // namespace

void BlockGenerator::generateFromPoints(BlockSet* set, Points points, BlockColor color) {
    // Normalizing changes the points in place, which is why they come by value: BlockSet::init()
    // still needs its shape as it was.
    const engine::Rect box = BoardMath::normalizePoints(points);
    for (const Vec2& point : points) add(set, point, color);
    set->setSize(Vec2(box.size));
}

void BlockGenerator::generateSingle(BlockSet* set, BlockColor color) {
    add(set, {0, 0}, color);
    set->setSize({1, 1});
}

void BlockGenerator::generateBlocks(BlockSet* set, int tetromino, BlockColor color) {
    // Distinct coordinates give the size: tetromino 2 has x from -2 to 1 and a single y, so it is
    // 4 by 1.
    std::set<float> columns, rows;
    // at() throws for the -1 of an unknown pattern.
    for (const Vec2& cell : tetrominos.at(tetromino)) {
        add(set, cell, color);
        columns.insert(cell.x);
        rows.insert(cell.y);
    }
    set->setSize({static_cast<float>(columns.size()), static_cast<float>(rows.size())});
}

int BlockGenerator::getTetrominoOf(int pattern) {
    // The T, the bar and the square come twice as often as the others.
    static constexpr int CHOICES[] = {0, 1, 2, 3, 4, 5, 6, 0, 2, 6};
    // Patterns 7, 8 and 9 map to 0, 2 and 6.
    return pattern >= 0 && pattern < 10 ? CHOICES[pattern] : -1;
}

void BlockGenerator::generateTetromino(BlockSet* set, BlockColor color) {
    generateBlocks(set, getTetrominoOf(engine::uniformInt(0, 9)), color);
}

}  // namespace quorvel
