#pragma once

#include "dranbe/model/obstacles/Obstacle.h"

#include <string>

// Flashes, blackouts and lamps of the level that is loaded.
namespace dranbe::model {

// A sheet of one colour (0xRRGGBB) over the level, at z 100 and opacity 0, for the caller to fade. Its own (0, 0) is
// the middle of the screen, and it goes with the level.
Node* coverScreen(int color);

// Every obstacle of that name stutters twice, and then stays lit.
void flickerOn(const std::string& name);

}  // namespace dranbe::model
