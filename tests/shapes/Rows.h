#pragma once

#include "shapes/model/BoardModel.h"

#include <map>

// A board as text, the top row first: cells with the same letter are one shape, and '.' is empty.
using Rows = std::vector<std::string>;

// The cells of each shape, by its letter.
inline std::map<char, shapes::Points> shapesIn(const Rows& rows) {
    std::map<char, shapes::Points> cells;
    for (int y = 0; y < std::ssize(rows); ++y) {
        const std::string& row = rows[rows.size() - 1 - y];
        for (int x = 0; x < std::ssize(row); ++x) cells[row[x]].emplace_back(x, y);
    }
    cells.erase('.');
    return cells;
}
