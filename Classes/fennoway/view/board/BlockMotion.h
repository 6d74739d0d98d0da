#pragma once

#include "shapes/joinable/GridJoinableNode.h"

// How a block gets to the cell of its grid position, and how it leaves the board. A block makes one way at a time, and
// each ends exactly in its cell, so that nothing ever comes to rest between two.
namespace fennoway::motion {

using Block = shapes::GridJoinableNode;

void place(Block* block, float lean = 0);  // at once; `lean` units to the right of its cell
void dropIn(Block* block, float height, float delay = 0);
void fadeIn(Block* block, float delay);

// Its streak reaches over to joined neighbours. Returns the seconds until it rests.
float fall(Block* block, const engine::ColorRgb& streakColor, bool joinedLeft, bool joinedRight);

void tint(engine::Node* node, float seconds, const engine::ColorRgb& color);  // in place of an earlier tint
void flash(Block* tile, float delay, const engine::ColorRgb& color, const engine::ColorRgb& backTo);
void breathe(Block* block, bool on);                                   // it is asked for, for as long as it breathes
void wriggle(Block* block);                                            // "not me"
void hop(Block* block);                                                // "here"
void burst(Block* block, const engine::ColorRgb& color, float delay);  // into snippets; it is gone 0.3 s later

}  // namespace fennoway::motion
