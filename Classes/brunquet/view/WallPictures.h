#pragma once

#include "muvex/model/core/vars/BooleanMask.h"

#include <string>

namespace brunquet::view {

// The picture of a block cell with these open neighbours: an edge, an outer or an inner corner. Empty where none fits,
// as in a wall that is one cell thick.
std::string wallPictureFor(const muvex::Pivot9x9BooleanMask& openNeighbours);

}  // namespace brunquet::view
