#pragma once

#include "engine/math/Rect.h"
#include "muvex/model/core/vars/IntPoint.h"

#include <vector>

namespace shapes {

// Cells of a board: x counts columns from the left, y rows from the bottom.
using Points = std::vector<muvex::IntPoint>;

// The cells that share an edge with one. Boards grow from seeds in this order, so it must stay.
inline const muvex::IntPoint EDGE_STEPS[] = {{0, 1}, {0, -1}, {-1, 0}, {1, 0}};

// Of the smallest box round the points, in cells; (0, 0) without points.
muvex::IntPoint getOrigin(const Points& points);
muvex::IntPoint getSize(const Points& points);
engine::Vec2 getCenter(const Points& points);  // their mean; there must be one

// Moves the points so that their smallest x and y are 0. Returns the box in which they lay.
engine::Rect normalizePoints(Points& points);
void sortPoints(Points& points);  // by x, then by y

// Normalised and sorted: equal for the same form, wherever it lies and however its cells are listed.
Points patternOf(Points points);

}  // namespace shapes
