#pragma once

#include "engine/math/Vec2.h"

#include <algorithm>
#include <vector>

namespace quorvel {

class Block;

// The way a block set travels over the board towards the centre; it enters from the opposite side. Within a set's own
// frame the same values name the four neighbours: a set always falls DOWN there. Level files and events use the
// numbers.
enum class BlockDirection : int { NONE = -1, UP = 0, DOWN = 1, RIGHT = 2, LEFT = 3 };

// Looked up in the active palette. Level files use the numbers.
enum class BlockColor : int {
    None = -1,  // "any": takes a random regular colour
    Green = 0,
    Red = 1,
    Yellow = 2,
    Blue = 3,
    Orange = 4,
    Purple = 5,
    Cyan = 6,
    White = 7,      // the centre
    Gray = 8,       // the border
    LightGray = 9,  // a blank block: takes the colour of the set that picks it up
    Blank = 10,     // an empty cell
};

enum class BlockType : int {
    Regular = 0,  // loose: a moving set may pick it up
    Held = 1,     // waits for a later stage; touching it loses the level
    Spike = 2,
};

enum class BlockState : int {
    Moving = 0,   // part of a block set under way
    Inert = 2,    // border blocks, removed blocks
    Stopped = 3,  // lies on the board
};

// Which block of a set stands for it: the one highest (0 to 2) or lowest (3, 4) in the set's own frame, and among
// equals the one nearest to a reference block (0), farthest left (1, 3) or farthest right (2, 4).
enum class BestRefrenceBlockAlgorithm : int { HighestNear = 0, HighestLeft, HighestRight, LowestLeft, LowestRight };

using Points = std::vector<engine::Vec2>;  // board cells, whole numbers
using BlockList = std::vector<Block*>;     // keeps nothing alive: the board owns its blocks

// The steps to a cell's four neighbours.
constexpr engine::Vec2 SIDES[] = {{-1, 0}, {1, 0}, {0, -1}, {0, 1}};

inline engine::Vec2 cellAt(int x, int y) { return {static_cast<float>(x), static_cast<float>(y)}; }

template <class List, class Item>
bool holds(const List& list, const Item& item) {
    return std::find(list.begin(), list.end(), item) != list.end();
}

// Of any list of blocks, in its order.
template <class Blocks>
Points cellsOf(const Blocks& blocks) {
    Points cells;
    cells.reserve(blocks.size());
    for (const auto& block : blocks) cells.push_back(block->getGridPosition());
    return cells;
}

template <class Blocks>
std::vector<int> idsOf(const Blocks& blocks) {
    std::vector<int> ids;
    ids.reserve(blocks.size());
    for (const auto& block : blocks) ids.push_back(block->getId());
    return ids;
}

}  // namespace quorvel
