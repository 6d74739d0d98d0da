#pragma once

#include "engine/scene/Node.h"

namespace yabbel {

// Pops up at that place, as far as the layer's edges allow, and is gone within a second. It points down, or up at what
// stands above it.
void showPraiseBubble(engine::Node* layer, const std::string& words, engine::Vec2 at, bool pointsUp = false);

}  // namespace yabbel
